namespace Pelloria.Game;

public enum TournamentType
{
    Level_5 = 1,
    Level_10 = 2,
    BlastTournament = 3,
    LevelGiftTournament = 4,
    None = 5,
    TrophyTournament = 6,
}
