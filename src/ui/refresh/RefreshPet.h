#pragma once

// What the pets' window is to do: the first argument of UIManager::RefreshUIForms for PetPanel.
enum class RefreshPet { RefreshPetUI, RefreshPetAttr, RefreshGetRebornItem, ShowPetAttr, GradeUpSound, AdvanceSound, SkillSound };
