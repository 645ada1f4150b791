using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A bat crosses the menu now and then, but not the very first level.</summary>
public sealed class MenuBat : Component
{
    private const float FlightTime = 5;

    public SceneObject? Bat;
    public float Delay = 11;

    protected override void OnEnable() => HideBat();

    protected override void OnStart() => CallRepeating(nameof(ShowBat), 1, Delay);

    public void ShowBat()
    {
        if (Bat != null && !(Board.Instance != null && UserProfile.CurrentLevel == 1 && !LevelScreen.IsThemeLevel)) Bat.SetActive(true);
        CallLater(nameof(HideBat), FlightTime);
    }

    public void HideBat()
    {
        if (Bat != null) Bat.SetActive(false);
    }
}

/// <summary>In some seasons a spider comes down from the moon.</summary>
public sealed class MoonSpider : Component
{
    public SceneObject? DescendingSpider;

    /// <summary>It has not come yet, and takes its time.</summary>
    public bool IsFirstTime = true;

    protected override void OnEnable()
    {
        if (!UserProfile.IsThemeAvailable || UserProfile.CurrentTheme.Contains("Easter")) return;
        StartRoutine(nameof(SendSpider), IsFirstTime ? 2.5f : 0.5f);
        IsFirstTime = false;
    }

    public IEnumerator<Wait> SendSpider(float delay)
    {
        yield return Wait.Seconds(delay);
        if (DescendingSpider == null) yield break;
        DescendingSpider.SetActive(true);
        if (DescendingSpider.Get<StateAnimator>() is { } animator) animator.SetTrigger("StartAnim");
    }
}

/// <summary>In a wide window the moon stands behind the menu.</summary>
public sealed class MoonSortingLayer : OrientationAdapter
{
    public override void OnOrientationChanged(int orientation)
    {
        if (Choose(orientation, 0, -1) is { } order) Object.GetOrAdd<SortingGroup>().SortingOrder = order;
    }
}
