using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Pictures that change with the window, the season, the level or a game.

/// <summary>Shows another picture when the screen is turned.</summary>
public sealed class OrientedImage : Component
{
    public ImageView? Image;

    [Names(NameOf.Picture)]
    public string PortraitPicture = "", LandscapePicture = "";

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation)
    {
        if (Image == null) return;
        Image.Sprite = orientation == OrientationDetector.LandscapeLeft ? LandscapePicture : PortraitPicture;
        Image.SetNativeSize();
    }
}

/// <summary>A picture that looks different while a season is shown.</summary>
public sealed class SeasonImage : Component
{
    [Names(NameOf.Picture)]
    public string ThemeImage = "", RegularImage = "";

    public ImageView? Image;

    protected override void OnCreate()
    {
        if (Image != null) RegularImage = Image.Sprite;
    }

    protected override void OnEnable()
    {
        MapController.OnThemeChanged += OnThemeChanged;
        if (MapController.Instance != null) OnThemeChanged(MapController.Instance.State.IsTheme);
    }

    protected override void OnDisable() => MapController.OnThemeChanged -= OnThemeChanged;

    private void OnThemeChanged(bool isTheme)
    {
        if (Image != null) Image.Sprite = isTheme ? ThemeImage : RegularImage;
    }
}

/// <summary>Dresses a window's title for a season. No sample: without a season it goes.</summary>
public sealed class SeasonHeader : Component
{
    public Color HeaderColor = Color.White;
    public TextView? HeaderText;

    protected override void OnCreate()
    {
        var theme = UserProfile.IsThemeAvailable ? UserProfile.CurrentTheme : "";
        if (theme.Contains("Halloween"))
        {
            HeaderColor = new Color(1, 1, 0.411f, 1);
            if (HeaderText != null) HeaderText.Color = HeaderColor;
            if (ScreenStack.Instance.SpawnTemplate("Theme_batEye", true) is not { } eyes) return;
            eyes.SetParent(Object, false);
            eyes.LocalScale = Vector3.One;
            eyes.AnchoredPosition3 = new Vector3(-10, 27, -20);
        }
        else if (theme.Contains("Christmas")) CallLater(nameof(DestroyHeaderLights), 0.1f);
        else Destroy(this);
    }

    public void DestroyHeaderLights()
    {
        Object.RemovePart("decorationLights");
        Object.RemovePart("HeaderLights");
        if (Object.Parent is { } window) window.RemovePart("HeaderLights");
    }
}

/// <summary>Hangs a decoration on its object.</summary>
public sealed class HangingDecoration : Component
{
    public SceneObject? Decoration;

    protected override void OnStart()
    {
        if (Decoration == null) return;
        var made = Decoration.Copy(Object);
        made.LocalScale = Vector3.One;
        if (made.Get<ImageView>() is { } picture) picture.SetNativeSize();
        made.AnchoredPosition = new Vector2(-10, -10);
    }
}

/// <summary>One picture of a window about friends. Levels of tournaments have none.</summary>
public sealed class HardLevelFriendsPicture : Component
{
    public ImageView? Image;

    [Names(NameOf.Picture)]
    public string PictureOfNormalLevel = "", PictureOfHardLevel = "";

    protected override void OnEnable()
    {
        if (Image != null) Image.Sprite = HardLevels.IsHard ? PictureOfHardLevel : PictureOfNormalLevel;
    }
}

/// <summary>A picture on the level's screen, and the outline of the level's number on it.</summary>
public sealed class HardLevelPicture : Component
{
    [Names(NameOf.Picture)]
    public string PictureOfHardLevel = "", PictureOfNormalLevel = "";

    public bool ChangesNumberOutline;

    protected override void OnEnable()
    {
        var isHard = HardLevels.IsHardHere;
        if (Object.Get<ImageView>() is { } image) image.Sprite = isHard ? PictureOfHardLevel : PictureOfNormalLevel;
        if (ChangesNumberOutline && Object.Find("txt-Levelno") is { } number)
            number.Require<TextView>().OutlineColor = Color.Parse(isHard ? "#6027a4" : "#0f80a9");
    }
}

/// <summary>Chooses the ice cream inside an oven once; then it has nothing more to do.</summary>
public sealed class OvenIceCream : Component
{
    [Names(NameOf.Picture)]
    public string IceCream1 = "", IceCream2 = "", IceCream3 = "", IceCream4 = "", IceCream5 = "";

    public void SetSprite(int id)
    {
        string[] pictures = [IceCream1, IceCream2, IceCream3, IceCream4, IceCream5];
        if (id >= 1 && id <= pictures.Length && Object.Get<SpriteView>() is { } view) view.Sprite = pictures[id - 1];
        Destroy(this);
    }
}

/// <summary>Lights up the picture of a game a moment after it has been shown pale. No sample: these pictures come from outside.</summary>
public sealed class BrighteningGameImage : Component
{
    private const float Delay = 1.3f;

    public ImageView? Image;

    protected override void OnEnable() => CallLater(nameof(LightUp), Delay);

    public void LightUp() => OtherGameButton.Light(Image);
}
