using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of texts that follow the player in a tournament.</summary>
public abstract class TournamentFigure : Component
{
    private ISlotTournament? followed;

    protected abstract ISlotTournament? Tournament { get; }

    protected abstract TextView? Text { get; }

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null) return;
        followed.RankChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        if (followed is not null) followed.RankChanged -= Refresh;
        followed = null;
    }

    internal void Refresh()
    {
        var text = Text;
        if (followed is not null && text != null) text.Text = Write(followed);
    }

    protected abstract string Write(ISlotTournament tournament);
}

/// <summary>Base of those that show the player's place.</summary>
public abstract class RankText : TournamentFigure
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? txtRank;

    protected override TextView? Text => txtRank != null ? txtRank : Object.Get<TextView>();

    protected override string Write(ISlotTournament tournament) => tournament.HasList ? string.Create(CultureInfo.InvariantCulture, $"#{tournament.UserRank}") : "";
}

/// <summary>Base of those that show the player's points.</summary>
public abstract class ScoreText : TournamentFigure
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? txtStar;

    protected override TextView? Text => txtStar != null ? txtStar : Object.Get<TextView>();

    protected override string Write(ISlotTournament tournament) => tournament.TournamentTotalScore.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Base of the boxes beside the board: the points with those of this level, and the player's place.</summary>
public abstract class TournamentBox : Component
{
    public TextView? scoreText, rankText;

    private ISlotTournament? followed;

    protected abstract ISlotTournament? Tournament { get; }

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null) return;
        followed.LevelScoreChanged += onTournamentScoreUpdate;
        followed.RankChanged += ShowRank;
        ShowRank();
        onTournamentScoreUpdate(0);
    }

    protected override void OnDisable()
    {
        if (followed is null) return;
        followed.LevelScoreChanged -= onTournamentScoreUpdate;
        followed.RankChanged -= ShowRank;
        followed = null;
    }

    private void ShowRank()
    {
        if (rankText == null || followed is null) return;
        // With the badge that it stands on.
        rankText.Object.Parent!.SetActive(followed.HasList);
        rankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{followed.UserRank}");
    }

    /// <param name="scoreToAdd">What this level has brought so far.</param>
    public void onTournamentScoreUpdate(int scoreToAdd)
    {
        if (scoreText != null && followed is not null && ScoreBefore(followed) is { } before)
            scoreText.Text = ((scoreToAdd + before) / (followed.TournamentId == 0 ? EntryUnit : 1)).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Whoever has a place has points, also before the cloud has answered.</summary>
    private int? ScoreBefore(ISlotTournament tournament) =>
        tournament.TournamentId == 0 ? EntryScore
        : UserProfile.RunningEvent == nameof(TournamentTypes.Level_5) ? BankedScore
        : tournament.TournamentTotalScore;

    /// <summary>The points with which the player is getting in; none where everybody may join.</summary>
    protected virtual int? EntryScore => null;

    /// <summary>So many of these points are shown as one.</summary>
    protected virtual int EntryUnit => 1;

    /// <summary>Points of the five levels are shown by themselves: they do not count yet.</summary>
    protected abstract int BankedScore { get; }
}
