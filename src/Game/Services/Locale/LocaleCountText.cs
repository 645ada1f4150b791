using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes a number into the text of a label, such as "5 levels", a moment after the label has appeared: whoever makes
/// it sets the number by then. In other editions some labels use it only to lose their colons.
/// </summary>
public sealed class LocaleCountText : Component
{
    private const float WriteDelay = 0.2f;

    public int Count;
    public string TextId = "";

    /// <summary>Writes no number, but replaces the colons of the present text with blanks.</summary>
    public bool OnlyRemovesColons;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        CallLater(nameof(Apply), WriteDelay);
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    public void Apply()
    {
        var text = Object.Get<TextView>();
        if (text == null)
            return;
        if (OnlyRemovesColons)
            text.Text = text.Text.Replace(':', ' ');
        else
            text.SetFormattedTextById(TextId, Count);
    }

    private void OnLocaleChanged(Locale locale) => Apply();
}
