namespace Pelloria.Game;

/// <summary>The episode that the map shows, and what the screens around a level tell it before they return.</summary>
public sealed class MapState
{
    /// <summary>0: not known yet.</summary>
    public int EpisodeNumber;

    public bool UnlocksLevel;
    public bool UnlocksEpisode;

    /// <summary>The window of the current level is to open.</summary>
    public bool OpensBoostScreen;

    public bool SwapsEpisode;
    public bool IsTheme;
    public int SpecialEpisodeNumber;
    public bool IsAfterLoss;

    public MapState()
    {
    }

    public MapState(int currentEpisodeNumber, bool unlockLevel, bool unlockEpisode, bool callBoostScreen, bool swapEpisode, bool isSpecialEpisode,
        int specialEpisodeNumber, bool isAfterLoss)
    {
        (EpisodeNumber, UnlocksLevel, UnlocksEpisode, OpensBoostScreen) = (currentEpisodeNumber, unlockLevel, unlockEpisode, callBoostScreen);
        (SwapsEpisode, IsTheme) = (swapEpisode, isSpecialEpisode);
        (SpecialEpisodeNumber, IsAfterLoss) = (specialEpisodeNumber, isAfterLoss);
    }
}
