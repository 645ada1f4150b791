namespace Pelloria.Game;

/// <summary>Warns that the blasts of this level would be lost for their tournament.</summary>
public sealed class BlastTournamentWarning : TournamentWarning
{
    /// <summary>Some special sweets count half, and the sum is rounded up.</summary>
    protected override int PointsAtStake =>
        Board.Instance == null ? 0 : (int)MathF.Ceiling(Board.Instance.EventCounts.BlastCount);

    protected override LeagueTournamentType Kind => LeagueTournamentType.Blast;

    protected override void OpenRescueOffer() => ScreenStack.Instance.OpenScreen(ScreenNames.RescueScreen);
}
