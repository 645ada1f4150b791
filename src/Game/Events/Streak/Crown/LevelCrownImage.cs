using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows before a level which crown for wins in a row will put its powers on the board; nothing if none will.
/// </summary>
public sealed class LevelCrownImage : Component
{
    public ImageView? CrownImage;

    [Names(NameOf.Picture)]
    public string BronzePicture = "",
        SilverPicture = "",
        GoldPicture = "";

    protected override void OnEnable()
    {
        if (CrownImage == null)
            return;
        var trophies = TrophyTournamentManager.Instance;
        CrownImage.Enabled = trophies.BringsPowersToLevel;
        CrownImage.Sprite = trophies.CurrentCrown switch
        {
            CrownKind.Gold => GoldPicture,
            CrownKind.Silver => SilverPicture,
            _ => BronzePicture,
        };
    }
}
