using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Pictures that change with the window, the season, the level or a game.

/// <summary>Shows another picture when the screen is turned.</summary>
public sealed class CherryMineHint : Component
{
    public ImageView? imgToSet;

    [Names(NameOf.Picture)]
    public string cherryMineP = "", cherryMineL = "";

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation)
    {
        if (imgToSet == null) return;
        imgToSet.Sprite = orientation == OrientationDetector.LandscapeLeft ? cherryMineL : cherryMineP;
        imgToSet.SetNativeSize();
    }
}

/// <summary>A picture that looks different while a season is shown.</summary>
public sealed class Theme_ImageChanges : Component
{
    [Names(NameOf.Picture)]
    public string ThemeImage = "", RegularImage = "";

    public ImageView? ImageObject;

    protected override void OnCreate()
    {
        if (ImageObject != null) RegularImage = ImageObject.Sprite;
    }

    protected override void OnEnable()
    {
        EpisodeScreenManager.OnThemeChanged += OnThemeChanged;
        if (EpisodeScreenManager.instance != null) OnThemeChanged(EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode);
    }

    protected override void OnDisable() => EpisodeScreenManager.OnThemeChanged -= OnThemeChanged;

    private void OnThemeChanged(bool isTheme)
    {
        if (ImageObject != null) ImageObject.Sprite = isTheme ? ThemeImage : RegularImage;
    }
}

/// <summary>Dresses a window's title for a season. No sample: without a season it goes.</summary>
public sealed class HeaderColorSetter : Component
{
    public Color headerColor = Color.White;
    public TextView? headerText;

    protected override void OnCreate()
    {
        var theme = UserProfile.ThemeAvailble ? UserProfile.CurrentTheme : "";
        if (theme.Contains("Halloween"))
        {
            headerColor = new Color(1, 1, 0.411f, 1);
            if (headerText != null) headerText.Color = headerColor;
            if (StackManager.instance.SpawnPrefabFromResources("Theme_batEye", true) is not { } eyes) return;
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
public sealed class BottomDecorate : Component
{
    public SceneObject? decorateObject;

    protected override void OnStart()
    {
        if (decorateObject == null) return;
        var made = decorateObject.Copy(Object);
        made.LocalScale = Vector3.One;
        if (made.Get<ImageView>() is { } picture) picture.SetNativeSize();
        made.AnchoredPosition = new Vector2(-10, -10);
    }
}

/// <summary>One picture of a window about friends. Levels of tournaments have none.</summary>
public sealed class ResetHardLevelDesignFB : Component
{
    public ImageView? MainContent;

    [Names(NameOf.Picture)]
    public string NormalLevelMainContent = "", HardLevelMainContent = "";

    protected override void OnEnable()
    {
        if (MainContent != null) MainContent.Sprite = HardLevels.IsHard ? HardLevelMainContent : NormalLevelMainContent;
    }
}

/// <summary>A picture on the level's screen, and the outline of the level's number on it.</summary>
public sealed class ResetHardLevelGameplayDesign : Component
{
    [Names(NameOf.Picture)]
    public string HardLevel_img = "", NoramalLevel_img = "";

    public bool isPauseTextColorUpdate;

    protected override void OnEnable()
    {
        var isHard = HardLevels.IsHardHere;
        if (Object.Get<ImageView>() is { } image) image.Sprite = isHard ? HardLevel_img : NoramalLevel_img;
        if (isPauseTextColorUpdate && Object.Find("txt-Levelno") is { } number)
            number.Require<TextView>().OutlineColor = Color.Parse(isHard ? "#6027a4" : "#0f80a9");
    }
}

/// <summary>Chooses the ice cream inside an oven once; then it has nothing more to do.</summary>
public sealed class setInnerIceCreamEMOpemCLose : Component
{
    [Names(NameOf.Picture)]
    public string iceCream1 = "", iceCream2 = "", iceCream3 = "", iceCream4 = "", iceCream5 = "";

    public void setSprite(int id)
    {
        string[] pictures = [iceCream1, iceCream2, iceCream3, iceCream4, iceCream5];
        if (id >= 1 && id <= pictures.Length && Object.Get<SpriteView>() is { } view) view.Sprite = pictures[id - 1];
        Destroy(this);
    }
}

/// <summary>Lights up the picture of a game a moment after it has been shown pale. No sample: these pictures come from outside.</summary>
public sealed class SpotAdImageChange : Component
{
    private const float Delay = 1.3f;

    public ImageView? imgSpotAd;

    protected override void OnEnable() => CallLater(nameof(ChangeImage), Delay);

    public void ChangeImage() => SpotAdButton.Light(imgSpotAd);
}
