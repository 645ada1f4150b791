namespace Pelloria.Game;

// How PhoneSystem.ShowToast shows a message. The numbers are those of the makers' package.

public enum ToastLength
{
    Long = 1,
    Short = 2,
}

/// <summary>Where on the telephone's screen it appears.</summary>
public enum ToastPlace
{
    Default = 0,
    TopLeft = 1,
    TopCenter = 2,
    TopRight = 3,
    CenterLeft = 4,
    Center = 5,
    CenterRight = 6,
    BottomLeft = 7,
    BottomCenter = 8,
    BottomRight = 9,
}
