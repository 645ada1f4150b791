using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of all that looks different in each language. It takes on the player's language when it appears, and whenever
/// they change that.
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
