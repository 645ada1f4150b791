namespace Pelloria.Game;

/// <summary>
/// The gift box that stands on a level of a season. A tap shows what it holds. Templates call a season a theme.
/// </summary>
public sealed class LevelGiftButtonTheme : MapGift
{
    public override void OpenGiftScreen() => ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreenTheme));
}
