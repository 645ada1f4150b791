using System.Globalization;
using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An editor older than the one published on the test server asks for a code before it goes on.</summary>
public sealed partial class GameEditor
{
    /// <summary>The editor's own version.</summary>
    public const decimal Version = 8.4m;

    /// <summary>The file of the test server that names the newest version.</summary>
    private const string ConfigPath = "/and-apk/Vexa/Match3Levels/Config.xml";

    /// <summary>The setting that remembers the code, as a <see cref="Proof"/> of it.</summary>
    private const string PasswordKey = "Password";

    private const int SaltBytes = 16,
        ProofBytes = 32,
        Rounds = 100_000;

    /// <summary>Whether the editor can be used: it is not too old, or somebody has entered the code.</summary>
    public bool IsUnlocked { get; private set; } = true;

    private bool remembersCode;
    private string enteredCode = "";

    private static string UnlockCode => KeyManager.Instance.GetText("EditorUnlockCode", "4718");

    /// <summary>For editions whose makers share a test server. This one never calls it.</summary>
    public IEnumerator<Wait> CheckEditorVersion()
    {
        remembersCode = Proves(Settings.GetText(PasswordKey), UnlockCode);
        enteredCode = remembersCode ? UnlockCode : "";
        var answer = TestServer.Get(ConfigPath);
        yield return Wait.Until(answer);
        if (answer.Result is { } text)
            CompareVersion(text);
    }

    /// <summary>
    /// Locks this editor if the published one is newer. What is no version leaves everything as it is.
    /// </summary>
    public void CompareVersion(string config)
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

    private void UnlockWindow()
    {
        Label(10, 40, "Still want to use editor? Enter unlock code to use it!", width: 300);
        Field(60, 65, ref enteredCode, width: 100, most: 10);
        var isRight = enteredCode == UnlockCode;
        if (isRight)
            Toggle(170, 65, " Remember Me!", ref remembersCode, width: 120);
        // Whoever gives up doesn't lose the work.
        if (Button(55, 100, "Ok, Thanks.", width: 100))
            SaveLevel();
        if (Button(170, 100, "Continue", width: 100) && isRight)
            Unlock();
    }

    private void Unlock()
    {
        IsUnlocked = true;
        LoadLevel();
        if (remembersCode)
            Settings.SetText(PasswordKey, Proof(enteredCode, RandomNumberGenerator.GetBytes(SaltBytes)));
        else
            Settings.Delete(PasswordKey);
    }

    /// <summary>
    /// A text that shows that somebody knew the code, without telling it: a salt, and what the code becomes with it.
    /// </summary>
    private static string Proof(string code, byte[] salt) =>
        Convert.ToHexString(salt)
        + Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(code, salt, Rounds, HashAlgorithmName.SHA256, ProofBytes));

    public static bool Proves(string proof, string code) =>
        proof.Length == 2 * (SaltBytes + ProofBytes)
        && proof == Proof(code, Convert.FromHexString(proof.AsSpan(0, 2 * SaltBytes)));
}
