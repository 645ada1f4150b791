using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of all that looks different in each language. It is set when it appears, and again when the player changes the
/// language.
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
