/*
 * Shows a text on the label of its own object, sized for the language and broken into lines. Calls
 * with an id look the text up through the manager, calls with a given string skip that, and both
 * end in Show, which fills in the values, sets the letter size and wraps. TxtID and TextWrapWidth
 * remember what to show again when the component is enabled or the language changes.
 * LocalePart_Wistarel gives other scene objects the same two moments through Apply.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A text in the scene in the language of <see cref="LocaleManager_Wistarel"/>, in letters that suit the language.</summary>
public sealed class LocaleText_Wistarel : TextWrapper
{
    public string TxtID = "";

    /// <summary>0 does not wrap.</summary>
    public float TextWrapWidth;

    /// <summary>In English; taken from the text itself unless it is set.</summary>
    public float textFontSize;

    private TextView Label => Object.Require<TextView>();

    /// <summary>
    /// Measures the letters before Show scales them, since the scaled sizes are worked out from
    /// this one.
    /// </summary>
    protected override void OnCreate() => KeepFontSize();

    /// <summary>
    /// Without a manager the label keeps its present text until OnLocaleChangedEvent comes.
    /// </summary>
    protected override void OnEnable()
    {
        LocaleManager_Wistarel.OnLocaleChangedEvent += OnLocaleChanged;
        if (LocaleManager_Wistarel.instance != null) SetLocaleTextID(TxtID, TextWrapWidth);
    }

    protected override void OnDisable() => LocaleManager_Wistarel.OnLocaleChangedEvent -= OnLocaleChanged;

    // ---- By an id ----

    public void SetLocaleTextID(string txtID, float textWrapWidth) => SetLocaleFormattedTextID(txtID, [], textWrapWidth);

    public void SetLocaleFormattedTextID(string txtID, string replaceKey, string replaceValue, float textWrapWidth) =>
        SetLocaleFormattedTextID(txtID, [new TextFormation_Wistarel(replaceKey, replaceValue)], textWrapWidth);

    public void SetLocaleFormattedTextID_DefaultWrap(string txtID, string replaceKey, string replaceValue) =>
        SetLocaleFormattedTextID(txtID, replaceKey, replaceValue, TextWrapWidth);

    /// <summary>
    /// The label is emptied before the lookup, so an empty or unknown id leaves it blank, with its
    /// size and wrap width as they were.
    /// </summary>
    public void SetLocaleFormattedTextID(string txtID, List<TextFormation_Wistarel> formations, float textWrapWidth)
    {
        TxtID = txtID;
        Label.Text = "";
        if (GetLocaleString(txtID) is { } text) Show(text, formations, txtID, textWrapWidth);
    }

    public string? GetLocaleString(string txtID) =>
        LocaleManager_Wistarel.instance == null ? null : LocaleManager_Wistarel.instance!.GetLocaleString(txtID);

    // ---- As given ----

    public void SetLocaleString(string localeString, string txtID, float textWrapWidth) => SetLocaleFormattedString(localeString, [], txtID, textWrapWidth);

    public void SetLocaleFormattedString(string localeString, string replaceKey, string replaceValue, string txtID, float textWrapWidth) =>
        SetLocaleFormattedString(localeString, [new TextFormation_Wistarel(replaceKey, replaceValue)], txtID, textWrapWidth);

    /// <summary>
    /// An empty id keeps the TxtID from before, but Show still gets the empty one and so finds no
    /// ScaleFactor for these words.
    /// </summary>
    public void SetLocaleFormattedString(string localeString, List<TextFormation_Wistarel> formations, string txtID, float textWrapWidth)
    {
        if (txtID.Length > 0) TxtID = txtID;
        Show(localeString, formations, txtID, textWrapWidth);
    }

    public void SetLocaleStringWithWrap(string localeString) => Show(localeString, [], "", TextWrapWidth);

    // ---- Lines ----

    public void WrapText(float textWrapWidth, bool OverWriteCurrentWrapValue)
    {
        if (OverWriteCurrentWrapValue) TextWrapWidth = textWrapWidth;
        Wrap(textWrapWidth, false);
    }

    public void WrapText() => Wrap(TextWrapWidth, false);

    /// <summary>
    /// Breaks another label's text at the width stored here.
    /// </summary>
    public void WrapText(TextView label) => Wrap(label, TextWrapWidth, false);

    private void OnLocaleChanged(LocaleManager_Wistarel.Locales locale) => SetLocaleTextID(TxtID, TextWrapWidth);

    private void KeepFontSize()
    {
        // 0 means not yet known. Once set, the size is not read again, or a label already scaled
        // to 90 percent would shrink further at each text.
        if (textFontSize == 0) textFontSize = Label.FontSize;
    }

    private void Show(string text, List<TextFormation_Wistarel> formations, string id, float wrapWidth)
    {
        KeepFontSize();
        // Values go in by the order of the list, so a later key is also replaced inside a value
        // that an earlier one put in.
        foreach (var one in formations) text = text.Fill(new TextFormation(one.Key, one.Value));
        Label.Text = text;
        var manager = LocaleManager_Wistarel.instance;
        // Starts from the English size and cuts off the fraction: 32 at 90 percent is 28.8 and
        // becomes 28.
        Label.FontSize = MathF.Truncate(textFontSize * (manager == null ? 100 : manager!.currentLocaleScale) / 100);
        if (manager != null && manager!.Entry(id)?.Attribute("ScaleFactor") is { } factor)
        {
            // The invariant culture reads "0.8" alike on devices that write decimals with a comma.
            if (!float.TryParse(factor.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var scale))
            {
                Log.Error($"Text {id}: \"{factor.Value}\" is no factor");
                // The text stays, in the size of the language, but it is not wrapped and
                // TextWrapWidth keeps its old value.
                return;
            }

            // Applied on top of the language's scale: 28 times 0.8 is 22.4 and becomes 22. Halves
            // go to the even number, so 12.5 becomes 12.
            Label.FontSize = MathF.Round(scale * Label.FontSize, MidpointRounding.ToEven);
        }

        // Stored first because WrapText reads it, and wrapped last because the line breaks depend
        // on the final letter size.
        TextWrapWidth = wrapWidth;
        WrapText();
    }
}

/// <summary>Something in the scene that is different in each language of <see cref="LocaleManager_Wistarel"/>, which has to be there.</summary>
public abstract class LocalePart_Wistarel : Component
{
    /// <summary>
    /// Applies the present language at once, as the event only reports later changes. The manager's
    /// OnCreate must have run before this.
    /// </summary>
    protected override void OnEnable()
    {
        LocaleManager_Wistarel.OnLocaleChangedEvent += Apply;
        Apply(LocaleManager_Wistarel.instance!.currentLocale);
    }

    protected override void OnDisable() => LocaleManager_Wistarel.OnLocaleChangedEvent -= Apply;

    protected abstract void Apply(LocaleManager_Wistarel.Locales locale);
}
