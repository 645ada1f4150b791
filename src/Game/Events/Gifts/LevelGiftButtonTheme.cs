namespace Pelloria.Game;

/// <summary>The gift box on a level of a season, which templates call a theme. It has no time limit.</summary>
public sealed class LevelGiftButtonTheme : MapGift
{
    public override void OpenGiftScreen() => ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreenTheme));
}
