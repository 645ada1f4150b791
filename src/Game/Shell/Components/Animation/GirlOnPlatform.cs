using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a girl move and speak; buttons and animations of her template can call these methods. The one on the level's
/// screen is a <see cref="GirlCharacter"/> instead.
/// </summary>
public sealed class GirlOnPlatform : Component
{
    [Names(NameOf.Sound)]
    public List<string> LevelCompleteSounds = [],
        ObjectiveSounds = [],
        PraiseSounds = [],
        IdleSounds = [];

    [Names(NameOf.Sound)]
    public string PowerSound = "",
        LevelFailedSound = "",
        ClappingSound = "";

    public void Greet() => MoveAndSay("hi", IdleSounds.GetRandom());

    public void PointOutObjective() => MoveAndSay("hi", ObjectiveSounds.GetRandom());

    public void PraiseStar() => Clap(PraiseSounds.GetRandom());

    /// <param name="star">From 1: each star has a praise of its own.</param>
    public void PraiseStar(int star) => Clap(PraiseSounds.ElementAtOrDefault(star - 1));

    public void PraisePower() => Clap(PowerSound);

    /// <summary>Only the second of the sounds for a won level is heard.</summary>
    public void CheerAfterWin() => MoveAndSay("jump", LevelCompleteSounds.ElementAtOrDefault(1));

    public void MournAfterLoss() => MoveAndSay("sad", LevelFailedSound);

    public void KeepJumping() => TriggerAnimation("LoopAnimationJump");

    public void KeepClapping() => TriggerAnimation("LoopAnimationClap");

    /// <summary>Ends <see cref="KeepJumping"/> and <see cref="KeepClapping"/>.</summary>
    public void StopLoop() => TriggerAnimation("stop");

    public void TriggerAnimation(string trigger)
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null && Object.ActiveInTree)
            animator.SetTrigger(trigger);
    }

    private void Clap(string? words)
    {
        TriggerAnimation("clap");
        Object.PlaySound(ClappingSound);
        Object.PlaySound(words);
    }

    private void MoveAndSay(string trigger, string? words)
    {
        TriggerAnimation(trigger);
        Object.PlaySound(words);
    }
}
