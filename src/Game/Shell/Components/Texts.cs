using Pelloria.Engine;

namespace Pelloria.Game;

// Texts that wrap, fill in or count by themselves.

/// <summary>Sets a text and wraps it.</summary>
public sealed class WrappedTextSetter : TextWrapper
{
    public float TextWrapWidth = 5;

    public void WrapText(string msg)
    {
        if (msg.Length > 0) Object.Require<TextView>().Text = msg;
        Wrap(TextWrapWidth, false);
    }
}

/// <summary>Wraps the text that is there.</summary>
public sealed class WrappedText : TextWrapper
{
    public float TextWrapWidth = 1;

    public void Wrap() => Wrap(TextWrapWidth, true);
}

/// <summary>Shows a text with several placeholders filled in.</summary>
public sealed class FormattedLocaleText : LocalePart
{
    public string TextId = "", Placeholder = "", Replacement = "";

    /// <summary>Further placeholders; they pair with the values by their place.</summary>
    public List<string> OtherPlaceholders = [], OtherReplacements = [];

    public TextView? Text;

    public void SetPlaceholder(string key, string text)
    {
        Placeholder = key;
        Replacement = text;
        Apply();
    }

    protected override void Apply()
    {
        if (Text == null) Text = Object.Get<TextView>();
        if (Text == null || Placeholder.Length == 0) return;
        if (OtherReplacements.Count < OtherPlaceholders.Count)
        {
            Log.WarnOnce($"{Object.Path} has placeholders without a value");
            return;
        }

        var text = LocaleManager.Instance.GetFormattedText(TextId, new TextPlaceholder(Placeholder, Replacement));
        for (var i = 0; i < OtherPlaceholders.Count; i++) text = text.Fill(new TextPlaceholder(OtherPlaceholders[i], OtherReplacements[i]));
        Text.Text = text;
    }
}

/// <summary>The label of the buttons of house advertisements; nobody else writes into it.</summary>
public sealed class OtherGamesLabel : LocaleText
{
}

/// <summary>Draws a text above what lies around it.</summary>
public sealed class TextOnTop : Component
{
    protected override void OnStart()
    {
        if (Object.Get<TextView>() is { } text) text.SortingOrder = 1;
    }
}

/// <summary>The player's points in the tournament that runs.</summary>
public sealed class LeagueUserScore : TournamentScore
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;
}

/// <summary>The time that is left of the tournament for blasts.</summary>
public sealed class BlastTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => BlastTournamentClock.Instance;
}

/// <summary>The time that is left of the tournament for stars.</summary>
public sealed class StarTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => StarTournamentClock.Instance;
}
