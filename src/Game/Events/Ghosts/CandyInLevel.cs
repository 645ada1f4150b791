using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The box beside the board that counts caught ghosts.</summary>
public sealed class GhostCandyScoreUpdate_Gameplay : TournamentBox
{
    protected override ISlotTournament Tournament => CandyTournamentController.Instance;

    protected override int BankedScore => CandyTournamentController.BankedScore;
}

/// <summary>The player's points in the tournament of ghosts.</summary>
public sealed class GhostTournamentScore : ScoreText
{
    protected override ISlotTournament Tournament => CandyTournamentController.Instance;
}

/// <summary>The player's place in it.</summary>
public sealed class GhostTournamentUserRank : RankText
{
    protected override ISlotTournament Tournament => CandyTournamentController.Instance;
}

/// <summary>A number that tells how many ghosts were caught pales after a moment.</summary>
public sealed class GhostScoreFadeOutAnim : Component
{
    private const float Delay = 0.5f;

    /// <summary>Seconds.</summary>
    public float animTime = 1;

    protected override void OnEnable() => Object.DoValue(1, 0, animTime, updateScoreOpecity).SetDelay(Delay).SetEase(Ease.Linear);

    public void updateScoreOpecity(float alpha)
    {
        var text = Object.Require<TextView>();
        (text.Color, text.OutlineColor) = (text.Color with { A = alpha }, text.OutlineColor with { A = alpha });
    }
}
