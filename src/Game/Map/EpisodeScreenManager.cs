using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The episode that the map shows, and what the screens around a level tell it before they return.</summary>
public sealed class EpisodeLevelData
{
    public int _currentEpisodeNumber;
    public bool _unlockLevel;
    public bool _unlockEpisode;
    public bool _callBoostScreen;
    public bool _swapEpisode;
    public bool _isSpecialEpisode;
    public int _currentSpecialEpsiode;
    public bool _isFromlevelFailed;
}

/// <summary>Controls the map.</summary>
public sealed class EpisodeScreenManager : Component
{
    public static EpisodeScreenManager? instance;

    /// <summary>The map only passes by on the way to the first level.</summary>
    public static bool IntroAnimationRunning;

    /// <summary>The levels of the episode shown.</summary>
    public SceneObject? _container_episodeContent;

    public EpisodeLevelData EpisodeData = new();
    public SceneObject? btn_5LevelTournament;
    public SceneObject? btn_10LevelTournament;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
        EpisodeData = new EpisodeLevelData();
    }

    /// <summary>Builds the map of the current episode and shows what has changed since.</summary>
    public IEnumerator<Wait> StateManager()
    {
        yield break;
    }
}

/// <summary>The map screen.</summary>
public sealed class EpisodeScreen : Component, INavigationController
{
    public static EpisodeScreen? instance;

    protected override void OnCreate() => instance = this;

    /// <summary>Nothing goes on before the player has agreed to the terms.</summary>
    public bool OnBackButton() => Object.Find("GDPR-Confirmation") is not { ActiveInTree: true };

    public void SetTitleText()
    {
    }
}
