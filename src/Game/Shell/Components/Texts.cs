using Pelloria.Engine;

namespace Pelloria.Game;

// Texts that break into lines, fill in values or count down by themselves. The scene "Components" shows them at work.

/// <summary>Shows the text it is given, in lines that are no wider than a width.</summary>
public sealed class WrappedTextSetter : TextWrapper
{
    /// <summary>In units of the scene; 0: one line.</summary>
    public float TextWrapWidth = 5;

    /// <param name="message">If it is empty, the text that is there stays.</param>
    public void WrapText(string message)
    {
        if (message.Length > 0)
            Object.Require<TextView>().Text = message;
        Wrap(TextWrapWidth, beginsWithBreak: false);
    }
}

/// <summary>Breaks the text that its template has into lines that are no wider than a width.</summary>
public sealed class WrappedText : TextWrapper
{
    /// <summary>In units of the scene; 0: one line.</summary>
    public float TextWrapWidth = 1;

    public void Wrap() => Wrap(TextWrapWidth, beginsWithBreak: true);
}

/// <summary>
/// Shows a text of the player's language with values in place of its placeholders: "Level ###" as "Level 12".
/// </summary>
public sealed class FormattedLocaleText : LocalePart
{
    public string TextId = "",
        Placeholder = "",
        Replacement = "";

    /// <summary>Further placeholders, and what stands in their places: the first with the first, and so on.</summary>
    public List<string> OtherPlaceholders = [],
        OtherReplacements = [];

    public TextView? Text;

    public void SetPlaceholder(string key, string text)
    {
        Placeholder = key;
        Replacement = text;
        Apply();
    }

    protected override void Apply()
    {
        if (Text == null)
            Text = Object.Get<TextView>();
        if (Text == null || Placeholder.Length == 0)
            return;
        if (OtherReplacements.Count < OtherPlaceholders.Count)
        {
            Log.WarnOnce($"{Object.Path} has placeholders without a value");
            return;
        }

        var text = LocaleManager.Instance.GetFormattedText(TextId, new TextPlaceholder(Placeholder, Replacement));
        for (var i = 0; i < OtherPlaceholders.Count; i++)
            text = text.Fill(new TextPlaceholder(OtherPlaceholders[i], OtherReplacements[i]));
        Text.Text = text;
    }
}

/// <summary>Shows the text on a button that leads to the maker's other games.</summary>
public sealed class OtherGamesLabel : LocaleText { }

/// <summary>Draws a text in front of the pictures beside and below it, whatever their order.</summary>
public sealed class TextOnTop : Component
{
    protected override void OnStart()
    {
        if (Object.Get<TextView>() is { } text)
            text.SortingOrder = 1;
    }
}

/// <summary>Shows the player's points in the league's tournament that runs.</summary>
public sealed class LeagueUserScore : TournamentScore
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;
}

/// <summary>Shows the time that is left of the tournament for blasts.</summary>
public sealed class BlastTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => BlastTournamentClock.Instance;
}

/// <summary>Shows the time that is left of the tournament for stars.</summary>
public sealed class StarTournamentTimer : SlotTimer
{
    protected override ISlotClock EndClock => StarTournamentClock.Instance;
}
