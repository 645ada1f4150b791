using System.Globalization;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text.Json;
using Amazon.Runtime;
using Amazon.Runtime.Internal.Auth;

namespace Pelloria.Platform;

/// <summary>
/// Makes the request for an id from the cloud's pool of identities, signed with temporary keys. The service rebuilds
/// the signed text from what it gets, and compares: order, blanks and line ends all count.
/// </summary>
internal static class SignedIdentityRequest
{
    private const string Action = "com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId",
        MediaType = "application/x-amz-json-1.0",
        ContentType = "content-type";

    internal static HttpRequestMessage Make(Uri address, string pool, ImmutableCredentials keys, string region)
    {
        var now = DateTime.UtcNow;
        var content = JsonSerializer.SerializeToUtf8Bytes(new { IdentityPoolId = pool });
        // By their names: they are signed in this order.
        (string Name, string Value)[] headers =
        [
            (ContentType, MediaType),
            ("host", address.Authority),
            ("x-amz-date", now.ToString("yyyyMMdd'T'HHmmss'Z'", CultureInfo.InvariantCulture)),
            ("x-amz-security-token", keys.Token),
            ("x-amz-target", Action),
        ];

        var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new ByteArrayContent(content) };
        // This header belongs to the content, and all others to the request.
        request.Content.Headers.ContentType = new MediaTypeHeaderValue(MediaType);
        foreach (var (name, value) in headers.Where(header => header.Name != ContentType))
            request.Headers.Add(name, value);
        request.Headers.TryAddWithoutValidation("Authorization", Sign(headers, content, keys, region, now));
        return request;
    }

    /// <returns>The header that proves who asks.</returns>
    private static string Sign(
        (string Name, string Value)[] headers,
        byte[] content,
        ImmutableCredentials keys,
        string region,
        DateTime now
    )
    {
        var names = string.Join(';', headers.Select(header => header.Name));
        var headerLines = string.Concat(headers.Select(header => $"{header.Name}:{header.Value}\n"));
        var contentHash = Convert.ToHexStringLower(SHA256.HashData(content));
        // Method, path, query (none), headers, an empty line, their names, content.
        var signed = $"POST\n/\n\n{headerLines}\n{names}\n{contentHash}";
        return AWS4Signer.ComputeSignature(keys, region, now, "cognito-identity", names, signed).ForAuthorizationHeader;
    }
}
