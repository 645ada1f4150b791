using Pelloria.Engine;

namespace Pelloria.Game;

public enum GiftboxType
{
    Wood = 0,
    Silver = 1,
    Gold = 2,
    ThemeReward = 3,
    None = 4,
}

/// <summary>A gift that waits for a level to be won.</summary>
public sealed class LevelGiftEventRewards
{
    public int Level;
    public GiftboxType GiftType;
    public string Rewards = "";
}

/// <summary>Gift boxes on coming levels.</summary>
public sealed class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    public string GiftEventRewards = "", GiftEventCompletionTime = "";

    /// <summary>The gifts still to be won, in the order of their levels.</summary>
    public List<LevelGiftEventRewards> lstLevelGiftDetails = [];

    /// <summary>What the map still has to show.</summary>
    public bool doShowStartScreen, doShowRewardScreen, doShowCloseScreen;

    public static event Action? OnLevelGiftEventStarted, OnLevelGiftEventCompleted;

    public void TellStart() => Listeners.Call(OnLevelGiftEventStarted);

    public void TellEnd() => Listeners.Call(OnLevelGiftEventCompleted);

    /// <summary>The gift won last; none if none has been.</summary>
    public LevelGiftEventRewards? GetCompletedLevelRewardDetails(string level) => null;

    public void CheckIfGiftLevelCompleted(int level)
    {
    }

    /// <summary>Puts the three boxes on levels drawn from the ranges.</summary>
    public void AssignLevelGiftEvent(string Level_CapLimit_1, string Level_CapLimit_2, string Level_CapLimit_3,
        int GiftEventId, double duration, bool doAllowGift) =>
        EventsToCome.Note($"Gifts {GiftEventId} for {duration:0} hours, {Level_CapLimit_1}, {Level_CapLimit_2} and {Level_CapLimit_3} levels on: {GiftEventRewards}");

    /// <summary>Goes on with the boxes that are stored.</summary>
    public void InitLevelGiftEvent()
    {
        if (Settings.GetText("GiftEventLevels") is { Length: > 0 } levels) EventsToCome.Note($"Gifts go on, on levels {levels}");
    }
}

/// <summary>A gift box on the map. Its object is named "BOX-LEVEL".</summary>
public class LevelGiftButton : Component
{
    /// <summary>It stands there and waits.</summary>
    public void SetIdleAnimation()
    {
    }

    /// <summary>It has fallen into its place.</summary>
    public void OnFallDownComplete()
    {
    }
}

/// <summary>The box of a theme.</summary>
public sealed class LevelGiftButtonTheme : LevelGiftButton
{
}
