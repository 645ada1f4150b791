using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A bat crosses the menu now and then, but not the very first level.</summary>
public sealed class Mainscreen_batAnim : Component
{
    private const float FlightTime = 5;

    public SceneObject? bat;
    public float Delay = 11;

    protected override void OnEnable() => DeActiveBatAnim();

    protected override void OnStart() => CallRepeating(nameof(ActiveBAtParticle), 1, Delay);

    public void ActiveBAtParticle()
    {
        if (bat != null && !(GamePlay.instance != null && UserProfile.CurrentLevel == 1 && !GamePlayUI.IsMapSpecial)) bat.SetActive(true);
        CallLater(nameof(DeActiveBatAnim), FlightTime);
    }

    public void DeActiveBatAnim()
    {
        if (bat != null) bat.SetActive(false);
    }
}

/// <summary>In some seasons a spider comes down from the moon.</summary>
public sealed class Mainscreen_moonAnim : Component
{
    public SceneObject? spider;

    /// <summary>It has not come yet, and takes its time.</summary>
    public bool isAwaked = true;

    protected override void OnEnable()
    {
        if (!UserProfile.ThemeAvailble || UserProfile.CurrentTheme.Contains("Easter")) return;
        StartRoutine(nameof(CallSpiderAnim), isAwaked ? 2.5f : 0.5f);
        isAwaked = false;
    }

    public IEnumerator<Wait> CallSpiderAnim(float delay)
    {
        yield return Wait.Seconds(delay);
        if (spider == null) yield break;
        spider.SetActive(true);
        if (spider.Get<StateAnimator>() is { } animator) animator.SetTrigger("StartAnim");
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
