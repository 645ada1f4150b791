using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The text box of a lesson. As long as it exists, the screen keeps the back key and the powers shut.
/// </summary>
public sealed class LessonTextBox : Component
{
    /// <summary>
    /// The picture of the hand while it presses. <see cref="LessonHand"/> comes out of this box, and takes it along.
    /// </summary>
    public string HandDownSprite = "";

    protected override void OnEnable() => LevelScreen.Instance!.StartHelp();

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EndHelp();
    }

    protected override void OnStart()
    {
        // The template of a box can hide its pictures until an animation brings them in. HelpBox1 has no such
        // animation.
        var animator = Object.Get<StateAnimator>();
        if (animator != null)
            animator.SetTrigger("StartAnimation");
        foreach (var part in Object.Children)
            if (part.Get<SpriteView>() is { } picture)
                picture.Enabled = true;
    }
}
