using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The part of <see cref="LogInWindow"/> in which new players type a name and choose a face. Below it stand those who
/// have played on this machine.
/// </summary>
internal sealed class LoginForm(SceneObject window)
{
    /// <summary>An empty name field grows by this share of its size for a moment, to ask for a name.</summary>
    private const float PunchScale = 0.1f,
        PunchTime = 0.4f;

    private readonly FaceChoice faces = new();

    private SceneObject NamePart => window.Require("Window/input-name");

    private InputField NameField => NamePart.Require<InputField>();

    /// <summary>Who is described in the form; null without a name.</summary>
    internal Person? Newcomer =>
        PersonName.Clean(NameField.Text) is { } name ? new Person(Id: "", name, faces.Picture) : null;

    internal void Show(KnownPeopleList known)
    {
        ShowFace();
        NameField.MaxLength = PersonName.MaxNameLength;
        if (!CurrentPlayer.HasSocialAccount && CurrentPlayer.ChosenName is { } name)
            NameField.Text = name;
        known.Show(window);
    }

    /// <summary>Puts the caret into the name field. Every press on a button takes it away.</summary>
    internal void Focus() => NameField.Focus();

    internal void AskForName()
    {
        NamePart
            .DoPunchScale(new System.Numerics.Vector3(PunchScale, PunchScale, 0), PunchTime)
            .SetIgnoreTimeScale(ignoreTimeScale: true);
        Focus();
    }

    // ---- The face ----

    internal void ShowPreviousFace()
    {
        faces.Previous();
        ShowFace();
        Focus();
    }

    internal void ShowNextFace()
    {
        faces.Next();
        ShowFace();
        Focus();
    }

    private void ShowFace() => window.Require("Window/face").Require<ImageView>().Sprite = faces.Picture;
}
