using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the ice creams that an oven can hold. Once one has been chosen it shows that and removes itself.
/// </summary>
public sealed class OvenIceCream : Component
{
    [Names(NameOf.Picture)]
    public string IceCream1 = "",
        IceCream2 = "",
        IceCream3 = "",
        IceCream4 = "",
        IceCream5 = "";

    /// <param name="id">From 1 to 5; any other leaves the picture as it is.</param>
    public void SetSprite(int id)
    {
        string[] pictures = [IceCream1, IceCream2, IceCream3, IceCream4, IceCream5];
        if (id >= 1 && id <= pictures.Length && Object.Get<SpriteView>() is { } view)
            view.Sprite = pictures[id - 1];
        Destroy(this);
    }
}
