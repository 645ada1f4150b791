using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the animations of the confectioner by their names in content/animations/girl.txt. Files of other
/// editions have a second form of some for wide windows, such as "Idle_L" besides "Idle".
/// </summary>
internal sealed class GirlAnimations(CharacterAnimation? figure)
{
    internal const string Breathe = "Idle",
        BlinkAtRest = "Idle_EB",
        LookAtPlayer = "Idle_To_US",
        LookAround = "Looking_FS";

    internal const string Happy = "Happy",
        OtherHappy = "Happy_2",
        HighJump = "2_Powers",
        CheerFromRest = "Idle_To_Hurray",
        CheerFromFear = "Af_To_Hurray",
        CheerOn = "After_Hurray";

    internal const string GetAfraid = "Af_D1",
        Tremble = "Af_D2",
        BlinkInFear = "Af_D2_EB",
        LookAtPlayerInFear = "Af_To_US";

    internal const string BecomeSad = "Af_To_Sad",
        Sad = "Sad_Loop",
        BlinkInSadness = "Sad_Loop_EB",
        LookAtPlayerInSadness = "Sad_To_US",
        BecomeGladAgain = "Sad_To_Idle";

    private const string WideForm = "_L";

    /// <summary>Set as she appears. When the window is turned later, call <see cref="ChangeForm"/>.</summary>
    internal bool IsLandscape { private get; set; }

    /// <summary>The plain name of what plays now.</summary>
    internal string Playing => figure == null ? "" : PlainName(figure.AnimationName);

    internal bool IsAfraid => Playing.StartsWith("Af_", StringComparison.Ordinal);

    internal void Play(string name, bool loop = false)
    {
        if (figure != null)
            figure.SetAnimation(FormOf(name), loop);
    }

    /// <summary>Plays an animation once the present one has ended.</summary>
    internal void Queue(string name, bool loop = true)
    {
        if (figure != null)
            figure.AddAnimation(FormOf(name), loop);
    }

    /// <summary>What plays goes on in the form of the new orientation, and so does what is queued.</summary>
    internal void ChangeForm(bool isLandscape)
    {
        IsLandscape = isLandscape;
        if (figure == null || figure.Current is not { } playing)
            return;
        var next = playing.Next;
        // What fits already goes on. Set once more, it would begin anew.
        if (FitsForm(playing) && (next is null || FitsForm(next)))
            return;
        Play(PlainName(playing.Name), playing.Loop);
        if (next is not null)
            Queue(PlainName(next.Name), next.Loop);
    }

    internal static string PlainName(string name) =>
        name.EndsWith(WideForm, StringComparison.Ordinal) ? name[..^WideForm.Length] : name;

    private bool FitsForm(TrackEntry entry) => FormOf(PlainName(entry.Name)) == entry.Name;

    private string FormOf(string name) => IsLandscape && figure!.Has(name + WideForm) ? name + WideForm : name;
}
