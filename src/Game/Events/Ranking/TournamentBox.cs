using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the boxes beside the board that show the player's points in a ranked tournament, and their rank. The points
/// rise with those that the level brings, though these count only once it is won.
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

    /// <summary>What the box shows for the points that the player has, and those of this level.</summary>
    protected abstract int NumberFor(ISlotTournament tournament, int levelScore);

    /// <summary>
    /// What five levels have brought so far counts only when all are won. Until then the box shows it alone.
    /// </summary>
    protected static bool IsOneOfFiveLevels => UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);

    protected override void OnEnable()
    {
        followed = Tournament;
        if (followed is null)
            return;
        followed.LevelScoreChanged += ShowScore;
        followed.RankChanged += ShowRank;
        ShowRank();
        ShowScore(0);
    }

    protected override void OnDisable()
    {
        if (followed is null)
            return;
        followed.LevelScoreChanged -= ShowScore;
        followed.RankChanged -= ShowRank;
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
