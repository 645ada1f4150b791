/*
 * Draws each character on its own from one fixed alphabet, using the platform's cryptographic
 * random number generator.
 */
using System.Security.Cryptography;

namespace Pelloria.Game;

/// <summary>Makes keys that nobody can guess.</summary>
public static class KeyGenerator
{
    private const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890@#&$!";

    public static string GetUniqueKey(int length) => RandomNumberGenerator.GetString(Alphabet, length);
}
