using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the boxes beside the board that show the player's points in a ranked tournament, and their place. The points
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

    /// <summary>The points that the player has won for getting in; null where everybody may join.</summary>
    protected virtual int? EntryScore => null;

    /// <summary>While the player is getting in, the box shows the points divided by this.</summary>
    protected virtual int EntryPointsPerUnit => 1;

    /// <summary>
    /// The points that the tournament over five levels has brought so far. They do not count yet, so its levels show
    /// them alone.
    /// </summary>
    protected abstract int BankedScore { get; }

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
        RankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{followed.OwnRank}");
    }

    /// <param name="levelScore">What this level has brought so far.</param>
    public void ShowScore(int levelScore)
    {
        if (followed is null)
            return;
        var takesPart = followed.TournamentId != 0;
        if (takesPart)
            Write(ScoreBeforeLevel(followed) + levelScore);
        else if (EntryScore is { } entryScore)
            Write((entryScore + levelScore) / EntryPointsPerUnit);
    }

    private int ScoreBeforeLevel(ISlotTournament tournament)
    {
        var isOneOfFiveLevels = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        return isOneOfFiveLevels ? BankedScore : tournament.OwnScore;
    }

    private void Write(int score)
    {
        if (ScoreText != null)
            ScoreText.Text = score.ToString(CultureInfo.InvariantCulture);
    }
}
