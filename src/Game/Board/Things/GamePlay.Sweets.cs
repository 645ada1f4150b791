namespace Pelloria.Game;

/// <summary>Sweets and the specials made of them. Their hits are in the rooms Damage and Specials.</summary>
public partial class GamePlay
{
    private void RefreshColourBombs()
    {
        Specials.rainbowList.RemoveAll(bomb => bomb != null && !bomb.IsKind(ObjectKind.ColourBomb));
        foreach (var bomb in Specials.rainbowList) SetPicture(bomb, "butterflyMain");
    }
}
