using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows one of two pictures in a window about friends: for a hard level, or for any other.</summary>
public sealed class HardLevelFriendsPicture : Component
{
    public ImageView? Image;

    [Names(NameOf.Picture)]
    public string PictureOfNormalLevel = "",
        PictureOfHardLevel = "";

    protected override void OnEnable()
    {
        if (Image != null)
            Image.Sprite = HardLevels.IsCurrentRoadLevelHard ? PictureOfHardLevel : PictureOfNormalLevel;
    }
}
