/*
 * Destroys the mesh and the material, skipping whichever is null.
 */
#include "fx/Ribbon.h"

#include "hotpatch/Hotfix.h"

void Ribbon::OnDestroy() {
    HOTFIX(OnDestroy);
    if (mesh) mesh->Destroy();
    if (material) material->Destroy();
}
