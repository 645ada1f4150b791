using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The mark on the map's calendar. It is shown while a bonus or a card waits for the player.</summary>
public sealed class MegaBonusMark : Component
{
    /// <summary>Seconds between two looks.</summary>
    private const float LookPause = 5;

    protected override void OnEnable()
    {
        ScreenNews.OnScreenChanged += OnScreenChanged;
        StartRoutine(Watch());
    }

    protected override void OnDisable() => ScreenNews.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isSpawned, string name) => Refresh();

    /// <summary>A new day may begin while the player looks at the map.</summary>
    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            Refresh();
            yield return Wait.Seconds(LookPause);
        }
    }

    private void Refresh()
    {
        var isCardWaiting = DailyCard.Instance.IsWaiting || DailyCard.IsNextDue;
        Object.Require<ImageView>().Enabled = isCardWaiting || MegaBonusManager.Instance.IsMegaBonusWaiting;
    }
}
