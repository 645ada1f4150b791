using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// Locks an old level editor: if the test server names a newer version, designers must enter a code to go on. Only
/// editions whose makers share a test server call <see cref="Check"/>. In this one the editor is never locked.
/// </summary>
internal sealed class VersionGate(GameEditor editor)
{
    internal const string Title = "Old Level Editor Detected !  \n Please update level editor to latest version. :)";

    /// <summary>The editor's own version.</summary>
    private const decimal Version = 8.4m;

    /// <summary>The file of the test server that names the newest version.</summary>
    private const string ConfigPath = "/and-apk/Vexa/Match3Levels/Config.xml";

    /// <summary>The setting that remembers the code, as a <see cref="CodeProof"/>.</summary>
    private const string PasswordKey = "Password";

    private bool remembersCode;
    private string enteredCode = "";

    /// <summary>False as long as an old editor waits for the code.</summary>
    internal bool IsUnlocked { get; private set; } = true;

    private static string UnlockCode => KeyManager.Instance.GetText("EditorUnlockCode", "4718");

    /// <summary>A routine for the start of the editor, which locks it if the server knows a newer version.</summary>
    internal IEnumerator<Wait> Check()
    {
        remembersCode = CodeProof.IsOf(UnlockCode, Settings.GetText(PasswordKey));
        enteredCode = remembersCode ? UnlockCode : "";
        var answer = TestServer.Get(ConfigPath);
        yield return Wait.Until(answer);
        if (answer.Result is { } text)
            LockIfOld(text);
    }

    /// <param name="config">The file that names the newest version. One that can't be read changes nothing.</param>
    internal void LockIfOld(string config)
    {
        try
        {
            var newest = XDocument.Parse(config).Descendants("version").FirstOrDefault()?.Attribute("name")?.Value;
            if (decimal.TryParse(newest, NumberStyles.Number, CultureInfo.InvariantCulture, out var version))
                IsUnlocked = Version >= version;
        }
        catch (XmlException e)
        {
            Log.Warn($"The editor's configuration can't be read: {e.Message}");
        }
    }

    internal void Draw()
    {
        Label(10, 40, "Still want to use editor? Enter unlock code to use it!", width: 300);
        Field(60, 65, ref enteredCode, width: 100, most: 10);
        var isRight = enteredCode == UnlockCode;
        if (isRight)
            Toggle(170, 65, " Remember Me!", ref remembersCode, width: 120);
        // For those without the code, who will close the editor: they can save what they have done before.
        if (Button(55, 100, "Ok, Thanks.", width: 100))
            editor.Saving.Save();
        if (Button(170, 100, "Continue", width: 100) && isRight)
            Unlock();
    }

    private void Unlock()
    {
        IsUnlocked = true;
        editor.Session.Load();
        if (remembersCode)
            Settings.SetText(PasswordKey, CodeProof.Make(enteredCode));
        else
            Settings.Delete(PasswordKey);
    }
}
