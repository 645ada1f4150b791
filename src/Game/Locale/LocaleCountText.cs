using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a number with its word in the player's language, such as "5 hours".</summary>
public sealed class LocaleCountText : Component
{
    /// <summary>The text has the mark "###", where the number stands.</summary>
    public string TextId = "";

    public int Count
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled)
                Show();
        }
    }

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Show();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => Show();

    private void Show() => Object.Require<TextView>().SetFormattedTextById(TextId, Count);
}
