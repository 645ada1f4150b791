namespace Pelloria.Game;

/// <summary>Warns that the new stars of this level would be lost for their tournament.</summary>
public sealed class StarTournamentWarning : TournamentWarning
{
    protected override int PointsAtStake
    {
        get
        {
            if (Board.Instance == null)
                return 0;
            const string road = "";
            var newStars = StarCredits.CountNewStars(Board.Instance, road);
            return StarCredits.PointsOfStar * Math.Max(newStars, 0);
        }
    }

    protected override LeagueTournamentType Kind => LeagueTournamentType.Star;

    protected override void OpenRescueOffer() => LevelScreen.Instance!.Rescue.Open();
}
