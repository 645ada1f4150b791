using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The picture of a ghost sweet, which wobbles now and then. There can be five different ones; in the template, all are
/// the same.
/// </summary>
public sealed class GoodiesWobble : Component
{
    [Names(NameOf.Picture)]
    public string Goodies1 = "",
        Goodies2 = "",
        Goodies3 = "",
        Goodies4 = "",
        Goodies5 = "";

    public SpriteView? GoodiesPicture;

    /// <param name="look">1 to 5. Any other number changes nothing.</param>
    public void SetGoodies(int look)
    {
        string[] pictures = [Goodies1, Goodies2, Goodies3, Goodies4, Goodies5];
        if (GoodiesPicture != null && look >= 1 && look <= pictures.Length)
            GoodiesPicture.Sprite = pictures[look - 1];
    }

    public void StartWobbling() => CallLater(nameof(Wobble), 5);

    public void Wobble()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("shakeAnim");
        CallLater(nameof(Wobble), Chance.Range(7, 12));
    }
}
