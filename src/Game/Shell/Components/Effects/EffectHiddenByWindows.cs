using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides effects while a window lies over their screen.</summary>
public sealed class EffectHiddenByWindows : Component
{
    public SceneObject? ParticleContainer;

    /// <summary>The screen on which the effects are.</summary>
    [Names(NameOf.Nothing)]
    public string ScreenName = ScreenNames.Map;

    protected override void OnEnable()
    {
        ScreenStack.OnScreenChanged += OnScreenChanged;
        CallLater(nameof(ShowIfOnTop), 1);
    }

    protected override void OnDisable() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isSpawned, string screen) => CallLater(nameof(ShowIfOnTop), 0.1f);

    public void ShowIfOnTop()
    {
        if (ParticleContainer != null)
            ParticleContainer.SetActive(ScreenStack.Instance.PeekScreenName() == ScreenName);
    }
}
