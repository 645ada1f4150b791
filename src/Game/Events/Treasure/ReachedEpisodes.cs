namespace Pelloria.Game;

/// <summary>How far the player has come on the road, in episodes.</summary>
internal static class ReachedEpisodes
{
    /// <summary>The episode of the player's newest level.</summary>
    public static int Newest => UserProfile.Instance.Episodes.NumberOf(UserProfile.LastUnlockedLevel);

    /// <summary>All levels of the episode have been won.</summary>
    public static bool IsWon(int episode) => episode < Newest || UserProfile.HasWonAll;
}
