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
public abstract class TournamentRank : TournamentFigure
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? RankText;

    protected override TextView? Text => RankText != null ? RankText : Object.Get<TextView>();

    protected override string Write(ISlotTournament tournament) => tournament.HasList ? string.Create(CultureInfo.InvariantCulture, $"#{tournament.OwnRank}") : "";
}

/// <summary>Base of those that show the player's points.</summary>
public abstract class TournamentScore : TournamentFigure
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? ScoreText;

    protected override TextView? Text => ScoreText != null ? ScoreText : Object.Get<TextView>();

    protected override string Write(ISlotTournament tournament) => tournament.OwnScore.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Base of the boxes beside the board: the points with those of this level, and the player's place.</summary>
public abstract class TournamentBox : Component
{
    public TextView? ScoreText, RankText;

    private ISlotTournament? followed;

    protected abstract ISlotTournament? Tournament { get; }

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null) return;
        followed.LevelScoreChanged += ShowScore;
        followed.RankChanged += ShowRank;
        ShowRank();
        ShowScore(0);
    }

    protected override void OnDisable()
    {
        if (followed is null) return;
        followed.LevelScoreChanged -= ShowScore;
        followed.RankChanged -= ShowRank;
        followed = null;
    }

    private void ShowRank()
    {
        if (RankText == null || followed is null) return;
        // With the badge that it stands on.
        RankText.Object.Parent!.SetActive(followed.HasList);
        RankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{followed.OwnRank}");
    }

    /// <param name="levelScore">What this level has brought so far.</param>
    public void ShowScore(int levelScore)
    {
        if (ScoreText != null && followed is not null && ScoreBefore(followed) is { } before)
            ScoreText.Text = ((levelScore + before) / (followed.TournamentId == 0 ? EntryUnit : 1)).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Whoever has a place has points, also before the cloud has answered.</summary>
    private int? ScoreBefore(ISlotTournament tournament) =>
        tournament.TournamentId == 0 ? EntryScore
        : UserProfile.PlayedEventName == nameof(TournamentType.Level_5) ? BankedScore
        : tournament.OwnScore;

    /// <summary>The points with which the player is getting in; none where everybody may join.</summary>
    protected virtual int? EntryScore => null;

    /// <summary>So many of these points are shown as one.</summary>
    protected virtual int EntryUnit => 1;

    /// <summary>Points of the five levels are shown by themselves: they do not count yet.</summary>
    protected abstract int BankedScore { get; }
}
