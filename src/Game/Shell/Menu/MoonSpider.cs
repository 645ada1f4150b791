using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a spider come down from the menu's moon while a season is shown, except at Easter. The menu of this edition has
/// no spider.
/// </summary>
public sealed class MoonSpider : Component
{
    public SceneObject? DescendingSpider;

    private const float FirstDelay = 2.5f,
        LaterDelay = 0.5f;

    private bool hasCome;

    protected override void OnEnable()
    {
        if (!Seasons.AreOn || Seasons.Current.Contains("Easter"))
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
