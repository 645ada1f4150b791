using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// Locks a level editor that is out of date, so that nobody makes levels with it that the game can't read. Designers
/// who know the code can go on all the same.
/// </summary>
internal sealed class VersionGate(GameEditor editor)
{
    internal const string Title = "Old Level Editor Detected !  \n Please update level editor to latest version. :)";

    /// <summary>The editor's own version.</summary>
    private const decimal Version = 8.4m;

    /// <summary>Settings key: a <see cref="PasswordHash"/> for designers who want to type the code only once.</summary>
    internal const string PasswordKey = "Password";

    private string enteredCode = "";
    private bool remembersCode;

    /// <summary>False as long as an old editor waits for the code.</summary>
    internal bool IsUnlocked { get; private set; } = true;

    private static string UnlockCode => BuildSettings.Instance.GetText("EditorUnlockCode", "4718");

    // ---- Locking ----

    /// <summary>
    /// Asks the test server for the newest version, for makers who all have to work with the same one. The editor does
    /// not start this by itself: a server with a higher number would lock everybody out. Without an answer it stays
    /// open.
    /// </summary>
    internal IEnumerator<Wait> Check()
    {
        var answer = TestServer.Get(NewestVersion.ConfigPath);
        yield return Wait.Until(answer);
        if (answer.Result is { } config)
            LockIfOld(config);
    }

    internal void LockIfOld(string config)
    {
        if (NewestVersion.Read(config) > Version)
            Lock();
    }

    private void Lock()
    {
        IsUnlocked = false;
        // Who has typed the code once and had it remembered finds it in the field.
        remembersCode = PasswordHash.Verify(UnlockCode, Settings.GetText(PasswordKey));
        enteredCode = remembersCode ? UnlockCode : "";
    }

    // ---- The window with the code ----

    internal void Draw()
    {
        Label(10, 40, "Still want to use editor? Enter unlock code to use it!", width: 300);
        Field(60, 65, ref enteredCode, width: 100, maxLength: 10);
        var isRight = enteredCode == UnlockCode;
        if (isRight)
            Toggle(170, 65, " Remember Me!", ref remembersCode, width: 120);
        // For those without the code, who will close the editor: what they have done so far is saved.
        if (Button(55, 100, "Ok, Thanks.", width: 100))
            editor.Saver.Save();
        if (Button(170, 100, "Continue", width: 100) && isRight)
            Unlock();
    }

    private void Unlock()
    {
        IsUnlocked = true;
        LoadUnlessChanged();
        if (remembersCode)
            Settings.SetText(PasswordKey, PasswordHash.Make(enteredCode));
        else
            Settings.Delete(PasswordKey);
    }

    /// <summary>
    /// The server may have answered late, when the designer had changed something already: that stays.
    /// </summary>
    private void LoadUnlessChanged()
    {
        editor.Window.ApplyInput();
        if (!editor.Session.IsChanged)
            editor.Session.Load();
    }
}
