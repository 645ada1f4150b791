using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures in <see cref="FacebookLoginWindow"/>, of which one shows how the login goes.</summary>
internal sealed class LoginPictures(params SceneObject[] all)
{
    /// <summary>A picture fills within so many frames when it tells a result.</summary>
    private const int FillFrames = 20;

    private const string FillingPart = "Image-connect-status";

    /// <summary>Shows one of the pictures, and hides the others.</summary>
    internal void Show(SceneObject picture)
    {
        foreach (var one in all)
            one.SetActive(one == picture);
    }

    internal static IEnumerator<Wait> Fill(SceneObject picture)
    {
        var part = picture.Require(FillingPart).Require<ImageView>();
        for (var frame = 0; frame < FillFrames; frame++)
        {
            part.FillAmount = (float)frame / FillFrames;
            yield return Wait.Frame;
        }

        part.FillAmount = 1;
    }
}
