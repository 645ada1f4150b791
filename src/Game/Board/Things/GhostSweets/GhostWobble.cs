using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The picture of a ghost sweet, which wobbles now and then. There can be five different ones; in the template, all are
/// the same.
/// </summary>
public sealed class GhostWobble : Component
{
    [Names(NameOf.Picture)]
    public string Look1 = "",
        Look2 = "",
        Look3 = "",
        Look4 = "",
        Look5 = "";

    public SpriteView? Picture;

    /// <param name="look">1 to 5. Any other number changes nothing.</param>
    public void SetLook(int look)
    {
        string[] pictures = [Look1, Look2, Look3, Look4, Look5];
        if (Picture != null && look >= 1 && look <= pictures.Length)
            Picture.Sprite = pictures[look - 1];
    }

    public void StartWobbling() => CallLater(nameof(Wobble), 5);

    public void Wobble()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("shakeAnim");
        CallLater(nameof(Wobble), Chance.Range(7, 12));
    }
}
