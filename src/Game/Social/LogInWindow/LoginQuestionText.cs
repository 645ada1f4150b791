using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The texts that ask "Is that you?" about somebody who has played here, or about whoever plays here now. Each also
/// says what a yes does to the progress on this device.
/// </summary>
internal static class LoginQuestionText
{
    /// <summary>The progress goes on as it is.</summary>
    private const string GoesOnText = "txt_joinOwn";

    /// <summary>The progress becomes one with that of the other name, which is at a level or has none yet.</summary>
    private const string CombinedText = "txt_joinText",
        CombinedWithNoneText = "txt_joinTextNew";

    /// <summary>
    /// The progress makes room for that of the other name. The player gets it back by a tap on their face, or by
    /// e-mail.
    /// </summary>
    private const string KeptBehindFaceText = "txt_joinOther",
        KeptByMailText = "txt_joinOtherMail";

    /// <summary>Asks about whoever plays here now.</summary>
    internal static string ForCurrentPlayer => Fill(GoesOnText, CurrentPlayer.Name, UserProfile.LastUnlockedLevel);

    /// <summary>Asks about somebody who has played here.</summary>
    internal static string For(KnownPerson known) => Fill(TextFor(known), known.Person.Name, known.Level);

    /// <summary>
    /// Tells somebody new that they begin at the first level, and how the player before them comes back.
    /// </summary>
    internal static string ForNewRoadAfterMailPlayer(Person newcomer) => Fill(KeptByMailText, newcomer.Name, level: 1);

    private static string TextFor(KnownPerson known)
    {
        var isOwnAccount = known.Person.Id == FacebookManager.Instance.MyId;
        if (isOwnAccount)
            return GoesOnText;

        // A guest takes their progress along into the other account.
        var isCombined = NextPlayerChoice.IsGuest || CurrentPlayer.MayBe(known);
        if (isCombined)
            return known.Level == 0 ? CombinedWithNoneText : CombinedText;

        // Whoever plays here makes room, and learns how to come back.
        return CurrentPlayer.HasSocialAccount ? KeptBehindFaceText : KeptByMailText;
    }

    /// <summary>
    /// In these texts "###" stands for a name, and "##" for a level. The name comes last, for it may have such marks
    /// itself.
    /// </summary>
    private static string Fill(string textId, string name, int level)
    {
        var levelText = Math.Max(level, 1).ToString(CultureInfo.InvariantCulture);
        var partsAroundName = LocaleManager.Instance.GetText(textId).Split("###");
        return string.Join(
            name,
            partsAroundName.Select(part => part.Replace("##", levelText, StringComparison.Ordinal))
        );
    }
}
