using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The box beside the board that counts the ghosts which the player has caught for the tournament.</summary>
public sealed class GhostTournamentBox : TournamentBox
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override int BankedScore => GhostBank.Ghosts;
}

/// <summary>A text with the player's points in the tournament of ghosts.</summary>
public sealed class GhostTournamentScore : TournamentScore
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;
}

/// <summary>A text with the player's place in the tournament of ghosts.</summary>
public sealed class GhostTournamentUserRank : TournamentRank
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;
}

/// <summary>Lets the number fade that appears over a caught ghost.</summary>
public sealed class FadingGhostCount : Component
{
    private const float Delay = 0.5f;

    public float FadeTime = 1;

    protected override void OnEnable() =>
        Object.DoValue(1, 0, FadeTime, SetOpacity).SetDelay(Delay).SetEase(Ease.Linear);

    public void SetOpacity(float alpha)
    {
        var text = Object.Require<TextView>();
        (text.Color, text.OutlineColor) = (text.Color with { A = alpha }, text.OutlineColor with { A = alpha });
    }
}
