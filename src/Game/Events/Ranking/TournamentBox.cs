using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the boxes above or beside the board that show the player's points in a ranked tournament, and their rank.
/// The points rise with those that the level brings, though these count only once it is won.
/// </summary>
public abstract class TournamentBox : Component
{
    public TextView? ScoreText,
        RankText;

    /// <summary>
    /// The tournament that this box has begun to follow. By the time it is hidden another one may run.
    /// </summary>
    private ISlotTournament? followed;

    /// <summary>The tournament that runs or can be entered; null for none.</summary>
    protected abstract ISlotTournament? Tournament { get; }

    /// <summary>
    /// What the levels before this one have brought, in the tournament over five levels. It is kept aside until all
    /// five are won or their time is over.
    /// </summary>
    protected abstract int PointsKeptAside { get; }

    /// <param name="levelScore">What this level has brought so far.</param>
    protected virtual int NumberFor(ISlotTournament tournament, int levelScore)
    {
        // In one of five levels the box shows what these bring together, without the points that the player has.
        var isOneOfFive = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        return levelScore + (isOneOfFive ? PointsKeptAside : tournament.PlayerScore);
    }

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null)
            return;
        followed.LevelScoreChanged += ShowScore;
        followed.StandingChanged += ShowRank;
        ShowRank();
        ShowScore(0);
    }

    protected override void OnDisable()
    {
        if (followed is null)
            return;
        followed.LevelScoreChanged -= ShowScore;
        followed.StandingChanged -= ShowRank;
        followed = null;
    }

    private void ShowRank()
    {
        if (RankText == null || followed is null)
            return;
        var badge = RankText.Object.Parent!;
        badge.SetActive(followed.HasList);
        RankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{followed.PlayerRank}");
    }

    /// <param name="levelScore">What this level has brought so far.</param>
    public void ShowScore(int levelScore)
    {
        if (ScoreText != null && followed is not null)
            ScoreText.Text = NumberFor(followed, levelScore).ToString(CultureInfo.InvariantCulture);
    }
}
