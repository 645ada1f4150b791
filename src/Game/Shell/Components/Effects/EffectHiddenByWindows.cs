using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides effects while a window lies over their screen.</summary>
public sealed class EffectHiddenByWindows : Component
{
    /// <summary>Seconds from being shown, and from a change of screens, until the effects follow.</summary>
    private const float FirstDelay = 1,
        ChangeDelay = 0.1f;

    public SceneObject? ParticleContainer;

    /// <summary>The screen on which the effects are.</summary>
    [Names(NameOf.Nothing)]
    public string ScreenName = ScreenNames.Map;

    protected override void OnEnable()
    {
        ScreenEvents.OnScreenChanged += OnScreenChanged;
        CallLater(nameof(ShowIfOnTop), FirstDelay);
    }

    protected override void OnDisable() => ScreenEvents.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isOpened, string screen) => CallLater(nameof(ShowIfOnTop), ChangeDelay);

    public void ShowIfOnTop()
    {
        if (ParticleContainer != null)
            ParticleContainer.SetActive(ScreenStack.Instance.PeekScreenName() == ScreenName);
    }
}
