namespace Pelloria.Game;

/// <summary>What a player has answered to the question whether they like the game.</summary>
public enum GameOpinion
{
    Likes,

    /// <summary>Also for players who close the window without an answer.</summary>
    Dislikes,

    /// <summary>The player wants to be asked again later. The window has no button for that today.</summary>
    Postpones,
}
