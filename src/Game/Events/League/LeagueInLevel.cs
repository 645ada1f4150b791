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

/// <summary>A star of a won level flies from the board into that box.</summary>
public sealed class League_StarCollectGameplay : Component
{
    private const float FlightTime = 0.8f;

    /// <summary>Where it flies to.</summary>
    public SceneObject? StarPos;

    public void StartStarAnimation()
    {
        if (StarPos == null) return;
        var (from, to) = (Object.Position, StarPos.Position);
        Object.DoScale(0.45f, FlightTime).SetEase(Ease.InQuad).SetUpdate(ignoreTimeScale: true);
        Object.DoPath([from + new Vector3(0.2f, -0.9f, 0), from + new Vector3(0.6f, 1.6f, 0), to with { Z = from.Z }], FlightTime).SetUpdate(ignoreTimeScale: true).OnComplete(() =>
        {
            ParticleSpawner.ParticlePool.Spawn("star_level_map", position: to with { Z = from.Z });
            Object.SetActive(false);
        });
    }
}

/// <summary>Where that box stands: on an upright screen it makes room for the boss's health.</summary>
public sealed class ManageLeagueContainerPos : Component
{
    private const float Delay = 1;

    private static readonly Vector2 Upright = new(-20, -204), BelowHealth = new(-20, -238), Wide = new(-10, -72);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        CallOrientationChange();
        // By then it is known what the level has.
        CallLater(nameof(CallOrientationChange), Delay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    public void CallOrientationChange() => Apply(OrientationDetector.instance.currentOrientation);

    private void Apply(int orientation) => Object.AnchoredPosition =
        orientation == OrientationDetector.LandscapeLeft ? Wide : GamePlayUI.instance != null && GamePlayUI.instance.isBossLevel ? BelowHealth : Upright;
}
