using Pelloria.Engine;

namespace Pelloria.Game;

// Texts that wrap, fill in or count by themselves.

/// <summary>Sets a text and wraps it.</summary>
public sealed class WrapTextMesh : TextWrapper
{
    public float TextWrapWidth = 5;

    public void WrapText(string msg)
    {
        if (msg.Length > 0) Object.Require<TextView>().Text = msg;
        Wrap(TextWrapWidth, false);
    }
}

/// <summary>Wraps the text that is there.</summary>
public sealed class s_wrapText : TextWrapper
{
    public float TextWrapWidth = 1;

    public void Wrap() => Wrap(TextWrapWidth, true);
}

/// <summary>Shows a text with several placeholders filled in.</summary>
public sealed class Localetext_Formatted_uGUI : LocalePart
{
    public string _txtId = "", _key = "", _value = "";

    /// <summary>Further placeholders; they pair with the values by their place.</summary>
    public List<string> _OtherKeys = [], _OtherValues = [];

    public TextView? _Text;

    public void setText(string Key, string Value)
    {
        _key = Key;
        _value = Value;
        Apply();
    }

    protected override void Apply()
    {
        if (_Text == null) _Text = Object.Get<TextView>();
        if (_Text == null || _key.Length == 0) return;
        if (_OtherValues.Count < _OtherKeys.Count)
        {
            Log.WarnOnce($"{Object.Path} has placeholders without a value");
            return;
        }

        var text = LocaleManager.instance.GetFormattedTextFromID(_txtId, new TextFormation(_key, _value));
        for (var i = 0; i < _OtherKeys.Count; i++) text = text.Fill(new TextFormation(_OtherKeys[i], _OtherValues[i]));
        _Text.Text = text;
    }
}

/// <summary>The label of the buttons of house advertisements; nobody else writes into it.</summary>
public sealed class LocaleText_uGUI_SpotAd : LocaleText
{
}

/// <summary>Draws a text above what lies around it.</summary>
public sealed class s_setsortingorder : Component
{
    protected override void OnStart()
    {
        if (Object.Get<TextView>() is { } text) text.SortingOrder = 1;
    }
}

/// <summary>The player's points in the tournament that runs.</summary>
public sealed class LeagueUserScore : ScoreText
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;
}

/// <summary>The time that is left of the tournament for blasts.</summary>
public sealed class TournamentTimer : SlotTimerText
{
    protected override ISlotTimer Timer => TournamentTimerController.Instance;
}

/// <summary>The time that is left of the tournament for stars.</summary>
public sealed class StarTournamentTimer : SlotTimerText
{
    protected override ISlotTimer Timer => StarTournamentTimerController.Instance;
}
