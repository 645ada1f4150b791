using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Something on a screen that is different in each language: set when it is shown, and again with a new language.</summary>
public abstract class LocalePart : Component
{
    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        Apply();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    protected abstract void Apply();

    private void OnLocaleChanged(Locale locale) => Apply();
}

/// <summary>Shows the text of an id. Without one, it looks for the id of the text that the template has.</summary>
public abstract class LocaleText : LocalePart
{
    public string txtID = "";

    public TextView? thisText;

    /// <summary>What was filled in last; belongs to the present id.</summary>
    internal TextFormation? LastFormation { get; set; }

    protected override void OnEnable()
    {
        if (thisText == null) thisText = Object.Get<TextView>();
        if (txtID.Length == 0 && thisText != null) txtID = LocaleManager.instance.GetIDFromText(thisText.Text);
        base.OnEnable();
    }

    protected override void Apply()
    {
        if (txtID.Length == 0 || thisText == null) return;
        if (LastFormation is { } formation) thisText.setFormattedTextWithID(txtID, formation);
        else thisText.setTextWithID(txtID, false);
    }
}

/// <summary>The label of nearly everything.</summary>
public sealed class LocaleText_uGUI : LocaleText
{
}

/// <summary>Shows how many there are of something, a moment after it was made: its maker sets the number first.</summary>
public sealed class Textsetter_localize : Component
{
    private const float Moment = 0.2f;

    public int PowerCount;
    public string LocalizeId = "";

    /// <summary>Only replaces the colons of the present text with blanks.</summary>
    public bool RemoveSpecialSymbol;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        CallLater(nameof(CallLocaleChanged), Moment);
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    public void CallLocaleChanged()
    {
        var text = Object.Get<TextView>();
        if (text == null) return;
        if (RemoveSpecialSymbol) text.Text = text.Text.Replace(':', ' ');
        else text.setFormattedTextWithID(LocalizeId, new TextFormation("###", PowerCount.ToString(CultureInfo.InvariantCulture)));
    }

    private void OnLocaleChanged(Locale locale) => CallLocaleChanged();
}
