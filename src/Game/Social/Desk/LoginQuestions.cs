using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Decides what <see cref="LogInWindow"/> asks before a login, so that nobody loses their road unasked. Three may be
/// asked about: somebody known, who has played here under the chosen name; the present player, who plays here now; and
/// if it is neither, the newcomer is warned that a new road begins.
/// </summary>
/// <param name="panels">Show the questions.</param>
/// <param name="logIn">Called once it is clear who logs in.</param>
/// <param name="takeBack">Called if the player wants to type another name, or to tap another face.</param>
internal sealed class LoginQuestions(LoginQuestionPanels panels, Action<Person, LoginClaim> logIn, Action takeBack)
{
    /// <summary>The player has typed a name.</summary>
    /// <param name="namesake">Somebody who has played here with the same name, and is probably the player.</param>
    internal void OnNameTyped(Person newcomer, KnownPerson? namesake)
    {
        if (namesake is not null)
            AskAboutKnown(namesake, ifNot: () => LetNewcomerIn(newcomer));
        else
            LetNewcomerIn(newcomer);
    }

    /// <summary>The player has tapped the face of somebody who has played here.</summary>
    internal void OnFaceTapped(KnownPerson chosen)
    {
        if (chosen.Person.Id == FacebookManager.Instance.MyId)
            logIn(chosen.Person, LoginClaim.None);
        else if (PresentPlayer.MayBe(chosen))
            AskAboutPresentPlayer(chosen.Person);
        else
            AskAboutKnown(chosen, ifNot: takeBack);
    }

    // ---- "Is that you?", about somebody known ----

    private void AskAboutKnown(KnownPerson known, Action ifNot) =>
        panels.Ask(
            KnownPeopleList.PictureOf(known.Person),
            LoginQuestionText.For(known),
            ifYes: () => LetKnownIn(known),
            ifNo: ifNot
        );

    private void LetKnownIn(KnownPerson known)
    {
        if (PresentPlayer.MayBe(known))
            AskAboutPresentPlayer(known.Person);
        else
            logIn(known.Person, LoginClaim.SomebodyElse);
    }

    // ---- Somebody with a new name ----

    private void LetNewcomerIn(Person newcomer)
    {
        if (NextPlayers.IsGuest)
            logIn(newcomer, LoginClaim.None);
        else if (PresentPlayer.HasOnlyMailAccount)
            AskAboutPresentPlayer(newcomer);
        else
            WarnOfNewRoad(newcomer);
    }

    // ---- "Is that you?", about the present player ----

    /// <param name="newcomer">Who logs in, with a name that nobody has played with.</param>
    internal void AskAboutPresentPlayer(Person newcomer) =>
        panels.Ask(
            Faces.Own,
            LoginQuestionText.ForPresentPlayer,
            ifYes: () => logIn(newcomer, LoginClaim.PresentPlayer),
            ifNo: () => WarnOfNewRoad(newcomer)
        );

    private void WarnOfNewRoad(Person newcomer) =>
        panels.WarnOfNewRoad(newcomer, begin: () => logIn(newcomer, LoginClaim.SomebodyElse));
}
