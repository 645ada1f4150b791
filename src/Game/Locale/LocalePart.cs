using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of what takes on the language of the game, when it appears and whenever the player changes that. Scenes may
/// have a language of their own: see <see cref="SceneLocalePart"/>.
/// </summary>
public abstract class LocalePart : Component
{
    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Apply();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    protected abstract void Apply();

    private void OnLocaleChanged(Locale locale) => Apply();
}
