#include "battle/BattleController.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Random.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"

// ---- Camera shake. The background moves in the opposite direction.
void BattleController::ShakeCamera(float time, float power) {
    HOTFIX(ShakeCamera, time, power);
    m_bIsCameraShaking = true;
    m_CameraShakeTime = time;
    m_CameraShakePower = power;
    m_ShakeDelta = 0;
}

void BattleController::DefaultShakeCamera() {
    HOTFIX(DefaultShakeCamera);
    ShakeCamera(m_ShakeTime, m_ShakePower);
}

static float RandomlyNegate(float power) { return Random::Int(0, 100) < 50 ? -power : power; }

void BattleController::UpdateShake() {
    HOTFIX(UpdateShake);
    if (!m_bIsCameraShaking) return;
    float delta = Clock::delta;
    m_CameraShakeTime -= delta;
    m_ShakeDelta += delta;
    if (m_CameraShakeTime <= 0 || m_CameraShakePower < 0.001F) {
        m_bIsCameraShaking = false;
        m_ShakeOffsetPos = Vec3(0);
    } else if (m_ShakeDelta >= m_ShakeDeltaMax) {
        m_ShakeDelta = 0;
        float power = Random::Float(0.8F * m_CameraShakePower, m_CameraShakePower);
        const float x = RandomlyNegate(power);
        const float y = RandomlyNegate(power);
        m_ShakeOffsetPos = {x, y, 0};
        m_CameraShakePower = glm::mix(m_CameraShakePower, 0.0F, std::min(m_ShakeWeakTime * delta, 1.0F));
    }
    m_MainCamera->SetPos(m_MainCameraInitPos + m_ShakeOffsetPos);
    m_Background->SetLocalPos(m_BackoundInitPos - m_ShakeOffsetPos);
}

// ---- The mask over the background
Ref<Material> BattleController::MaskMaterial() {
    HOTFIX(MaskMaterial);
    if (!m_BackgroundMask) return {};
    std::vector<Ref<Material>> own = m_BackgroundMask->OwnMaterials();
    return own.empty() ? Ref<Material>() : own.front();
}

void BattleController::BackgroundMaskFade(float targetAlpha, float duration) {
    HOTFIX(BackgroundMaskFade, targetAlpha, duration);
    if (!MaskMaterial()) return;
    m_MaskIsFading = true;
    m_MaskFadeTime = 0;
    m_MaskStartAlpha = GetMaskAlpha();
    m_MaskTargetAlpha = targetAlpha;
    m_MaskDuration = duration;
}

void BattleController::UpdateMask() {
    HOTFIX(UpdateMask);
    if (!m_MaskIsFading) return;
    float t = m_MaskDuration > 0 ? std::min(m_MaskFadeTime / m_MaskDuration, 1.0F) : 1;
    m_MaskIsFading = t < 1;
    SetMaskAlpha(glm::mix(m_MaskStartAlpha, m_MaskTargetAlpha, t));
    m_MaskFadeTime += Clock::delta;
}

static constexpr const char* kColors[] = {"_Color", "_Tint"};

float BattleController::SetMaskAlpha(float alpha) {
    HOTFIX(SetMaskAlpha, alpha);
    if (Ref<Material> mask = MaskMaterial())
        for (const char* name : kColors)
            if (mask->Has(name)) {
                Color color = mask->Get<Color>(name);
                color.a = alpha;
                mask->Set(name, color);
            }
    return alpha;
}

float BattleController::GetMaskAlpha() {
    HOTFIX(GetMaskAlpha);
    if (Ref<Material> mask = MaskMaterial())
        for (const char* name : kColors)
            if (mask->Has(name)) return mask->Get<Color>(name).a;
    return 0;
}
