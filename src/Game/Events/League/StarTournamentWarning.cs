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
            var newStars = Math.Max(Board.Instance.Score.StarsInLevel - StarsBefore, 0);
            return StarCredits.PointsOfStar * newStars;
        }
    }

    /// <summary>The stars that the player had won on this level before.</summary>
    private static int StarsBefore
    {
        get
        {
            var record = LevelRecords.Find(UserProfile.CurrentLevel, "");
            return record is { LevelScore: > 0 } ? record.LevelStar : 0;
        }
    }

    protected override LeagueTournamentType Kind => LeagueTournamentType.Star;

    protected override void OpenRescueOffer() => LevelScreen.Instance!.Rescue.Open();
}
