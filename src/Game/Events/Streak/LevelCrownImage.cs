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
            3 => GoldPicture,
            2 => SilverPicture,
            _ => BronzePicture,
        };
    }
}

/// <summary>
/// Shows beside the board the crown that the map has shown last. No template of this edition holds it.
/// </summary>
public sealed class CrownOnBoard : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || Pictures.Count < 3)
            return;
        var crown = Math.Max(TrophyTournamentManager.Instance.ShownCrown, 1);
        TrophyObject.Require<SpriteView>().Sprite = Pictures[crown - 1];
    }
}
