using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One of the ten lands of the road: its pictures and level buttons, used again for every tenth episode.</summary>
public sealed class RoadEpisode
{
    public string Number = "";
    public List<SceneObject> Pictures = [];
    public int StartLevel, EndLevel;

    /// <summary>The places of the road between which it is shown.</summary>
    public float ShownFrom, ShownTo;

    public bool IsActive;

    /// <summary>In the order of their levels.</summary>
    public List<SceneObject> LevelButtons = [];

    /// <summary>The buttons show the player's progress.</summary>
    public bool IsProgressShown;

    public void ShowProgress()
    {
        if (IsProgressShown) return;
        MapRoad.Instance!.ShowProgressOn(this);
        IsProgressShown = true;
    }

    public void Activate()
    {
        if (IsActive) return;
        ShowProgress();
        Show(true);
    }

    public void Deactivate()
    {
        if (IsActive || (LevelButtons.Count > 0 && LevelButtons[0].ActiveSelf)) Show(false);
    }

    private void Show(bool shown)
    {
        foreach (var picture in Pictures) picture.SetActive(shown);
        foreach (var button in LevelButtons)
        {
            // A gift for another level stays out of sight.
            foreach (var part in button.Children)
                if (!shown || MapRoad.IsGiftOf(part, button)) part.SetActive(shown);
            button.SetActive(shown);
        }

        IsActive = shown;
    }
}
