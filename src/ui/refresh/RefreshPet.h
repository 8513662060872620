#pragma once

// What the pet window has to update: the first argument of UIManager::RefreshUIForms for PetPanel.
enum class RefreshPet { RefreshPetUI, RefreshPetAttr, RefreshGetRebornItem, ShowPetAttr, GradeUpSound, AdvanceSound, SkillSound };
