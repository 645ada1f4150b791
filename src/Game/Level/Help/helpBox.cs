using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The text box of a lesson: while it is there, the screen knows that somebody is being taught.</summary>
public sealed class helpBox : Component
{
    /// <summary>The lesson's hand while it presses.</summary>
    public string handDownSprite = "";

    public bool resetIsHelpOnScreen = true;

    protected override void OnEnable() => GamePlayUI.instance!.isHelpOnScreen = true;

    protected override void OnDisable()
    {
        if (resetIsHelpOnScreen && GamePlayUI.instance != null) GamePlayUI.instance.isHelpOnScreen = false;
    }

    protected override void OnStart()
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null) animator.SetTrigger("StartAnimation");
        foreach (var part in Object.Children)
            if (part.Get<SpriteView>() is { } picture) picture.Enabled = true;
    }
}
