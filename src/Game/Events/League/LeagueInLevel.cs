using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The box beside the board that counts for the league: the points with those of this level, and the player's place.</summary>
public sealed class LeagueScoreUpdate_Gameplay : Component
{
    /// <summary>The sign of the kind that runs.</summary>
    public SceneObject? blastImage, starImage;

    public TextView? scoreText, rankText;

    private ISlotTournament? followed;

    protected override void OnEnable()
    {
        followed = LeagueManager.Running;
        var isBlast = LeagueManager.CurrentTournament == LeaderBoardTournaments.Blast;
        if (blastImage != null) blastImage.SetActive(isBlast);
        if (starImage != null) starImage.SetActive(!isBlast);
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
        if (rankText != null && followed is not null) rankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{followed.UserRank}");
    }

    /// <param name="scoreToAdd">What this level has brought so far.</param>
    public void onTournamentScoreUpdate(int scoreToAdd)
    {
        if (scoreText != null && followed is not null) scoreText.Text = (scoreToAdd + ScoreBefore(followed)).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Points of the five levels are shown by themselves: only all of them together count.</summary>
    private static int ScoreBefore(ISlotTournament tournament) =>
        !tournament.isTournamentStarted ? LeagueManager.Instance.CurrentScoreForTournamentEntry
        : UserProfile.RunningEvent == nameof(TournamentTypes.Level_5) ? LeagueManager.BankedScore
        : tournament.TournamentTotalScore;
}

/// <summary>Where that box stands.</summary>
public sealed class ManageLeagueContainerPos : Component
{
    private const float Delay = 1;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.instance.currentOrientation);
        // Whether the level has a boss is known only by then.
        CallLater(nameof(CallOrientationChange), Delay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    public void CallOrientationChange() => Apply(OrientationDetector.instance.currentOrientation);

    private void Apply(int orientation)
    {
        var screen = GamePlayUI.instance;
        if (screen == null) return;
        Object.AnchoredPosition = (orientation == OrientationDetector.LandscapeLeft, screen.isBossLevel, screen.isEggLevel) switch
        {
            (true, true, _) or (true, _, true) => new Vector2(-10, -475),
            (true, _, _) => new Vector2(-10, -350),
            (_, true, _) => new Vector2(-20, -180),
            _ => new Vector2(-20, -210),
        };
    }
}
