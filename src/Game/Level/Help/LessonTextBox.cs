using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The text box of a lesson: while it is there, the screen knows that somebody is being taught.</summary>
public sealed class LessonTextBox : Component
{
    /// <summary>The lesson's hand while it presses.</summary>
    public string HandDownSprite = "";

    protected override void OnEnable() => LevelScreen.Instance!.BeginHelp();

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null) LevelScreen.Instance.EndHelp();
    }

    protected override void OnStart()
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null) animator.SetTrigger("StartAnimation");
        foreach (var part in Object.Children)
            if (part.Get<SpriteView>() is { } picture) picture.Enabled = true;
    }
}
