using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a bat cross the menu now and then. It stays away while the very first level is played.</summary>
public sealed class MenuBat : Component
{
    private const float FlightTime = 5;

    public SceneObject? Bat;

    /// <summary>Seconds from one flight to the next.</summary>
    public float Delay = 11;

    protected override void OnEnable() => HideBat();

    protected override void OnStart() => CallRepeating(nameof(ShowBat), 1, Delay);

    public void ShowBat()
    {
        var isFirstLevel = Board.Instance != null && UserProfile.CurrentLevel == 1 && !LevelScreen.IsSeasonLevel;
        if (Bat != null && !isFirstLevel)
            Bat.SetActive(true);
        CallLater(nameof(HideBat), FlightTime);
    }

    public void HideBat()
    {
        if (Bat != null)
            Bat.SetActive(false);
    }
}

/// <summary>Lets a spider come down from the menu's moon while a season is shown, except at Easter.</summary>
public sealed class MoonSpider : Component
{
    public SceneObject? DescendingSpider;

    private const float FirstDelay = 2.5f,
        LaterDelay = 0.5f;

    private bool hasCome;

    protected override void OnEnable()
    {
        if (!UserProfile.AreSeasonsOn || UserProfile.CurrentSeason.Contains("Easter"))
            return;
        StartRoutine(nameof(SendSpider), hasCome ? LaterDelay : FirstDelay);
        hasCome = true;
    }

    public IEnumerator<Wait> SendSpider(float delay)
    {
        yield return Wait.Seconds(delay);
        if (DescendingSpider == null)
            yield break;
        DescendingSpider.SetActive(true);
        if (DescendingSpider.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("StartAnim");
    }
}

/// <summary>Draws the moon behind the rest of the menu while the window is wide.</summary>
public sealed class MoonSortingLayer : OrientationAdapter
{
    public override void OnOrientationChanged(int orientation)
    {
        if (Choose(orientation, upright: 0, wide: -1) is { } order)
            Object.GetOrAdd<SortingGroup>().SortingOrder = order;
    }
}
