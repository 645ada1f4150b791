using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of all in a scene that looks different in each language. The scene needs a <see cref="SceneLocaleManager"/>.
/// </summary>
public abstract class SceneLocalePart : Component
{
    protected override void OnEnable()
    {
        SceneLocaleManager.OnLocaleChanged += Apply;
        Apply(SceneLocaleManager.Instance!.CurrentLocale);
    }

    protected override void OnDisable() => SceneLocaleManager.OnLocaleChanged -= Apply;

    protected abstract void Apply(SceneLanguage locale);
}
