using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows one of two pictures on the level's screen: in a hard level, or in any other.</summary>
public sealed class HardLevelPicture : Component
{
    private static readonly Color OutlineOfHardLevel = Color.Parse("#6027a4"),
        OutlineOfNormalLevel = Color.Parse("#0f80a9");

    [Names(NameOf.Picture)]
    public string PictureOfHardLevel = "",
        PictureOfNormalLevel = "";

    /// <summary>The level's number, a part of this object, gets an outline in the picture's colour.</summary>
    public bool ChangesNumberOutline;

    protected override void OnEnable()
    {
        var isHard = HardLevels.IsCurrentLevelHard;
        if (Object.Get<ImageView>() is { } image)
            image.Sprite = isHard ? PictureOfHardLevel : PictureOfNormalLevel;
        if (ChangesNumberOutline && Object.Find("txt-Levelno") is { } number)
            number.Require<TextView>().OutlineColor = isHard ? OutlineOfHardLevel : OutlineOfNormalLevel;
    }
}
