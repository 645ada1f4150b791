using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Pictures that change with the window, the season or the level. The scene "Components" shows at work what has a
// sample.

/// <summary>
/// Shows one picture in an upright window and another in a wide one, each in its own size. The template shows the one
/// to begin with.
/// </summary>
public sealed class OrientedImage : Component
{
    public ImageView? Image;

    [Names(NameOf.Picture)]
    public string PortraitPicture = "",
        LandscapePicture = "";

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation)
    {
        if (Image == null)
            return;
        Image.Sprite = orientation == OrientationDetector.LandscapeLeft ? LandscapePicture : PortraitPicture;
        Image.SetNativeSize();
    }
}

/// <summary>Exchanges a picture while the map shows a season.</summary>
public sealed class SeasonImage : Component
{
    [Names(NameOf.Picture)]
    public string ThemeImage = "";

    public ImageView? Image;

    /// <summary>The picture that the template shows.</summary>
    private string regularImage = "";

    protected override void OnCreate()
    {
        if (Image != null)
            regularImage = Image.Sprite;
    }

    protected override void OnEnable()
    {
        MapController.OnThemeChanged += OnThemeChanged;
        if (MapController.Instance != null)
            OnThemeChanged(MapController.Instance.State.IsTheme);
    }

    protected override void OnDisable() => MapController.OnThemeChanged -= OnThemeChanged;

    private void OnThemeChanged(bool isTheme)
    {
        if (Image != null)
            Image.Sprite = isTheme ? ThemeImage : regularImage;
    }
}

/// <summary>
/// Dresses a window's title for Halloween, and takes its lights away at Christmas. No sample: without a season it
/// removes itself.
/// </summary>
public sealed class SeasonHeader : Component
{
    private static readonly Color HalloweenYellow = new(1, 1, 0.411f, 1);

    public TextView? HeaderText;

    protected override void OnCreate()
    {
        var theme = UserProfile.AreSeasonsOn ? UserProfile.CurrentSeason : "";
        if (theme.Contains("Halloween"))
            DressForHalloween();
        else if (theme.Contains("Christmas"))
            CallLater(nameof(DestroyHeaderLights), 0.1f);
        else
            Destroy(this);
    }

    private void DressForHalloween()
    {
        if (HeaderText != null)
            HeaderText.Color = HalloweenYellow;
        var eyes = ScreenStack.Instance.SpawnTemplate("Theme_batEye", spawnsDuplicates: true);
        if (eyes == null)
            return;
        eyes.SetParent(Object, keepWorldTransform: false);
        eyes.LocalScale = Vector3.One;
        eyes.AnchoredPosition3 = new Vector3(-10, 27, -20);
    }

    public void DestroyHeaderLights()
    {
        Object.RemovePart("decorationLights");
        Object.RemovePart("HeaderLights");
        if (Object.Parent is { } window)
            window.RemovePart("HeaderLights");
    }
}

/// <summary>Hangs a copy of a decoration on its object, near the middle.</summary>
public sealed class HangingDecoration : Component
{
    public SceneObject? Decoration;

    protected override void OnStart()
    {
        if (Decoration == null)
            return;
        var made = Decoration.Copy(Object);
        made.LocalScale = Vector3.One;
        if (made.Get<ImageView>() is { } picture)
            picture.SetNativeSize();
        made.AnchoredPosition = new Vector2(-10, -10);
    }
}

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

/// <summary>Shows one of two pictures on the level's screen: in a hard level, or in any other.</summary>
public sealed class HardLevelPicture : Component
{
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
            number.Require<TextView>().OutlineColor = Color.Parse(isHard ? "#6027a4" : "#0f80a9");
    }
}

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

/// <summary>
/// Lights up the picture of another game, which is pale at first, a moment after it has been shown. No sample: these
/// pictures come from outside.
/// </summary>
public sealed class BrighteningGameImage : Component
{
    private const float Delay = 1.3f;

    public ImageView? Image;

    protected override void OnEnable() => CallLater(nameof(LightUp), Delay);

    public void LightUp() => OtherGameButton.Light(Image);
}
