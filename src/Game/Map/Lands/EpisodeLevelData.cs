namespace Pelloria.Game;

/// <summary>The episode that the map shows, and what the screens around a level tell it before they return.</summary>
public sealed class EpisodeLevelData
{
    /// <summary>0: not known yet.</summary>
    public int _currentEpisodeNumber;

    public bool _unlockLevel;
    public bool _unlockEpisode;

    /// <summary>The window of the current level is to open.</summary>
    public bool _callBoostScreen;

    public bool _swapEpisode;
    public bool _isSpecialEpisode;
    public int _currentSpecialEpsiode;
    public bool _isFromlevelFailed;

    public EpisodeLevelData()
    {
    }

    public EpisodeLevelData(int currentEpisodeNumber, bool unlockLevel, bool unlockEpisode, bool callBoostScreen, bool swapEpisode, bool isSpecialEpisode,
        int currentSpecialEpsiode, bool isFromlevelFailed)
    {
        (_currentEpisodeNumber, _unlockLevel, _unlockEpisode, _callBoostScreen) = (currentEpisodeNumber, unlockLevel, unlockEpisode, callBoostScreen);
        (_swapEpisode, _isSpecialEpisode) = (swapEpisode, isSpecialEpisode);
        (_currentSpecialEpsiode, _isFromlevelFailed) = (currentSpecialEpsiode, isFromlevelFailed);
    }
}
