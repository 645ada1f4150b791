using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the texts that show the player's place or points in a ranked tournament, and change with them.
/// </summary>
public abstract class TournamentText : Component
{
    /// <summary>
    /// The tournament that this text has begun to follow. By the time it is hidden another one may run.
    /// </summary>
    private ISlotTournament? followed;

    /// <summary>The tournament whose place or points it shows; null for none.</summary>
    protected abstract ISlotTournament? Tournament { get; }

    protected abstract TextView? Text { get; }

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null)
            return;
        followed.StandingChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        if (followed is not null)
            followed.StandingChanged -= Refresh;
        followed = null;
    }

    internal void Refresh()
    {
        var text = Text;
        if (followed is not null && text != null)
            text.Text = Format(followed);
    }

    protected abstract string Format(ISlotTournament tournament);
}

/// <summary>Base of the texts that show the player's place, such as "#3". Empty until the list has come.</summary>
public abstract class TournamentRank : TournamentText
{
    /// <summary>If none is set, the text beside this component.</summary>
    public TextView? RankText;

    protected override TextView? Text => RankText != null ? RankText : Object.Get<TextView>();

    protected override string Format(ISlotTournament tournament) =>
        tournament.HasList ? string.Create(CultureInfo.InvariantCulture, $"#{tournament.PlayerRank}") : "";
}

/// <summary>Base of the texts that show the player's points.</summary>
public abstract class TournamentScore : TournamentText
{
    /// <summary>If none is set, the text beside this component.</summary>
    public TextView? ScoreText;

    protected override TextView? Text => ScoreText != null ? ScoreText : Object.Get<TextView>();

    protected override string Format(ISlotTournament tournament) =>
        tournament.PlayerScore.ToString(CultureInfo.InvariantCulture);
}
