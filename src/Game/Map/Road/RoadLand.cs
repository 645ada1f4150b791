using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the ten lands of the road: its pictures and level buttons, used again for every tenth episode.
/// </summary>
/// <param name="pictures">From the foot of the land to its top.</param>
/// <param name="levelButtons">In the order of their levels.</param>
public sealed class RoadLand(List<SceneObject> pictures, List<SceneObject> levelButtons)
{
    public IReadOnlyList<SceneObject> Pictures { get; } = pictures;

    public IReadOnlyList<SceneObject> LevelButtons { get; } = levelButtons;

    /// <summary>The episode that is shown here, from 1; 0 until there is one.</summary>
    public int EpisodeNumber { get; private set; }

    public int StartLevel { get; private set; }

    public int EndLevel { get; private set; }

    /// <summary>The land was switched on last. True at the start, although the template has all lands off.</summary>
    public bool IsShown { get; private set; } = true;

    /// <summary>Its buttons may have parts that are off and should be seen.</summary>
    private bool needsUpdate = true;

    public void SetEpisode(int number)
    {
        EpisodeNumber = number;
        StartLevel = LevelButtons.Count * (number - 1) + 1;
        EndLevel = LevelButtons.Count * number;
    }

    public bool ContainsLevel(int level) => StartLevel <= level && level <= EndLevel;

    /// <summary>
    /// Parts of its buttons have changed: the next <see cref="Activate"/> switches on what is to be seen of them.
    /// </summary>
    public void MarkChanged() => needsUpdate = true;

    public void Activate()
    {
        if (!IsShown || needsUpdate)
            Show(true);
    }

    public void Deactivate()
    {
        if (IsShown)
            Show(false);
    }

    private void Show(bool shown)
    {
        foreach (var picture in Pictures)
            picture.SetActive(shown);
        foreach (var button in LevelButtons)
        {
            // A gift for another level stays out of sight.
            foreach (var part in button.Children)
                if (!shown || RoadButton.IsVisible(button, part))
                    part.SetActive(shown);
            button.SetActive(shown);
        }

        IsShown = shown;
        needsUpdate = false;
    }
}
