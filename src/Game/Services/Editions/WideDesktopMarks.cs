using Pelloria.Engine;

namespace Pelloria.Game;

// One edition of the game runs in a fixed wide window, and shares its templates with all others. These components in
// them mark what has other texts, pictures or anchors there. Only that edition reads them.

/// <summary>Empty: only that edition knows what to do with it.</summary>
public sealed class WideDesktopPlaceMarker : Component { }

/// <summary>Says that an element has other anchors in the wide window.</summary>
public sealed class WideDesktopAnchor : Component
{
    /// <summary>The anchors are set a moment after the element has appeared.</summary>
    public bool HasDelay;

    /// <summary>Where that edition sets the anchors, once the screen has been laid out. Here it sets none.</summary>
    public IEnumerator<Wait> CompleteScreenSpawn()
    {
        yield return Wait.Frame;
    }
}

/// <summary>Names the text that a label has in the wide window.</summary>
public sealed class WideDesktopText : Component
{
    [Names(NameOf.Nothing)]
    public string TextTag = "";
}

/// <summary>Names the picture that an element has in the wide window.</summary>
public sealed class WideDesktopSprite : Component
{
    [Names(NameOf.Picture)]
    public string Sprite = "";
}

/// <summary>Says that the loading screen has other anchors in the wide window.</summary>
public sealed class WideDesktopLoadingAnchor : Component { }

/// <summary>Marks an element that the wide window does not show.</summary>
public sealed class HiddenOnWideDesktop : Component { }

/// <summary>Marks the background music of the wide window.</summary>
public sealed class WideDesktopMusic : Component { }

/// <summary>The buttons and the progress bar over a clip in the wide window.</summary>
public sealed class WideDesktopVideoControls : Component
{
    public SceneObject? SpriteCancelButton,
        SpritePlayButton,
        SpriteBarFill,
        CancelButton,
        PlayButton,
        BarFill;
}
