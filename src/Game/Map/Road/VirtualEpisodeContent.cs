using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One of the ten lands of the road: its pictures and level buttons, used again for every tenth episode.</summary>
public sealed class VirtualEpisodeContent
{
    public string episodeNo = "";
    public List<SceneObject> episodeBg = [];
    public int startLevel, endLevel;

    /// <summary>The places of the road between which it is shown.</summary>
    public float velocityStartRange, velocityEndRange;

    public bool isActive;

    /// <summary>In the order of their levels.</summary>
    public List<SceneObject> levelButtons = [];

    /// <summary>The buttons show the player's progress.</summary>
    public bool isInitialized;

    public void InitVirtialEpisode()
    {
        if (isInitialized) return;
        EpisodeScrollManager.Instance!.InitializeEpisodeContent(this);
        isInitialized = true;
    }

    public void ActivateEpisode()
    {
        if (isActive) return;
        InitVirtialEpisode();
        Show(true);
    }

    public void DeActivateEpisode()
    {
        if (isActive || (levelButtons.Count > 0 && levelButtons[0].ActiveSelf)) Show(false);
    }

    private void Show(bool shown)
    {
        foreach (var picture in episodeBg) picture.SetActive(shown);
        foreach (var button in levelButtons)
        {
            // A gift for another level stays out of sight.
            foreach (var part in button.Children)
                if (!shown || EpisodeScrollManager.IsGiftOf(part, button)) part.SetActive(shown);
            button.SetActive(shown);
        }

        isActive = shown;
    }
}
