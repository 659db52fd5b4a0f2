using System.Net.Http;
using System.Net.Http.Headers;
using System.Threading;

namespace Vantor.Engine;

/// <summary>
/// One HTTP request. Create it with <see cref="Get"/> or one of the post methods, then await <see cref="Send"/> or yield it in a coroutine. The
/// response is set on the main thread and never blocks a frame. A failure is reported in <see cref="Result"/> and does not throw. A request with a
/// body or headers, which may hold secrets, follows redirects only within its own server.
/// </summary>
public sealed class WebCall
{
    /// <summary>A longer answer is dropped unread, so that no server can fill the memory.</summary>
    public const int MaxAnswerBytes = 8 << 20;

    const int MostRedirects = 10;

    // One client is shared, so that connections stay open between calls. It is created on first use, off the main thread.
    static readonly Lazy<HttpClient> client = new(() =>
        new HttpClient(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = System.Threading.Timeout.InfiniteTimeSpan });

    readonly HttpMethod method;
    readonly HttpContent? body;
    Task<WebCall>? sending;

    WebCall(HttpMethod method, string url, HttpContent? body) => (this.method, Url, this.body) = (method, url, body);

    public string Url { get; }

    /// <summary>Extra headers. Never logged: they carry keys.</summary>
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>The timeout in seconds.</summary>
    public float Timeout { get; set; } = 15;

    public WebResult Result { get; private set; }

    /// <summary>The server's status code, 0 when there was no answer.</summary>
    public int Status { get; private set; }

    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);
    public string ContentType { get; private set; } = "";

    /// <summary>Returns the response as a texture, or null if it is not a picture.</summary>
    public async Task<Texture?> GetTexture()
    {
        var picture = Texture.Create(2, 2);
        if (await picture.DecodeAsync(Bytes))
            return picture;
        EngineObject.DestroyNow(picture);
        return null;
    }

    /// <summary>What went wrong, in words.</summary>
    public string Error { get; private set; } = "";

    public static WebCall Get(string url) => new(HttpMethod.Get, url, null);

    public static WebCall PostForm(string url, IEnumerable<KeyValuePair<string, string>> fields) =>
        new(HttpMethod.Post, url, new FormUrlEncodedContent(fields));

    public static WebCall PostBytes(string url, byte[] bytes, string contentType = "application/octet-stream") => WithBody(url, bytes, contentType);

    /// <summary>A POST with a body, or a GET with one for servers that expect that.</summary>
    public static WebCall WithBody(string url, byte[] bytes, string contentType, bool isGet = false)
    {
        var content = new ByteArrayContent(bytes);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(contentType);
        return new WebCall(isGet ? HttpMethod.Get : HttpMethod.Post, url, content);
    }

    /// <summary>Posts a form with files; a part without a file name is a plain field.</summary>
    public static WebCall PostParts(string url, params (string Name, string? FileName, byte[] Bytes)[] parts)
    {
        var form = new MultipartFormDataContent();
        foreach (var (name, fileName, bytes) in parts)
            if (fileName == null)
                form.Add(new ByteArrayContent(bytes), name);
            else
                form.Add(new ByteArrayContent(bytes), name, fileName);
        return new WebCall(HttpMethod.Post, url, form);
    }

    /// <summary>Whether what is meant for one web address may go to another: that has the same host and port, and is as well protected.</summary>
    public static bool StaysOnServer(string from, string to) => Uri.TryCreate(from, UriKind.Absolute, out var first)
        && Uri.TryCreate(to, UriKind.Absolute, out var second) && StaysOnServer(first, second);

    /// <summary>Sends the request. A second call returns the same result.</summary>
    public Task<WebCall> Send() => sending ??= Run();

    async Task<WebCall> Run()
    {
        // All the work is done on another thread, because even creating the first request takes longer than a frame.
        var answer = await Task.Run(Transfer);
        (Result, Status, Bytes, ContentType, Error) = answer;
        return this;
    }

    async Task<(WebResult, int, byte[], string, string)> Transfer()
    {
        var status = 0;
        try
        {
            using var time = new CancellationTokenSource(TimeSpan.FromSeconds(Timeout));
            using var response = await SendAndFollow(new Uri(Url), time.Token);
            status = (int)response.StatusCode;
            await response.Content.LoadIntoBufferAsync(MaxAnswerBytes, time.Token);
            var bytes = await response.Content.ReadAsByteArrayAsync(time.Token);
            var type = response.Content.Headers.ContentType?.ToString() ?? "";
            return response.IsSuccessStatusCode
                ? (WebResult.Success, status, bytes, type, "")
                : (WebResult.Protocol, status, bytes, type, response.ReasonPhrase ?? "");
        }
        catch (OperationCanceledException)
        {
            return (WebResult.Connection, 0, [], "", $"No answer within {Timeout} seconds");
        }
        catch (HttpRequestException e) when (e.HttpRequestError == HttpRequestError.ConfigurationLimitExceeded && status != 0)
        {
            return (WebResult.DataProcessing, status, [], "", $"The answer is longer than {MaxAnswerBytes} bytes");
        }
        catch (Exception e) when (e is HttpRequestException or System.IO.IOException)
        {
            // An incomplete response counts as no response.
            return (WebResult.Connection, 0, [], "", e.Message);
        }
        catch (Exception e) when (e is InvalidOperationException or UriFormatException or NotSupportedException)
        {
            return (WebResult.DataProcessing, status, [], "", $"Not a web address: {Url}");
        }
    }

    async Task<HttpResponseMessage> SendAndFollow(Uri address, CancellationToken cancellation)
    {
        var (verb, content) = (method, body);
        for (var redirects = 0; ; redirects++)
        {
            // The request is not disposed, because that would dispose the body, which the next one may need.
            var request = new HttpRequestMessage(verb, address) { Content = content };
            foreach (var (name, value) in Headers)
                if (!request.Headers.TryAddWithoutValidation(name, value) && content != null)
                {
                    content.Headers.Remove(name);
                    content.Headers.TryAddWithoutValidation(name, value);
                }
            var response = await client.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation);
            var status = (int)response.StatusCode;
            if (status is not (301 or 302 or 303 or 307 or 308) || response.Headers.Location is not { } location || redirects == MostRedirects)
                return response;
            var next = new Uri(address, location);
            var holdsSecrets = body != null || Headers.Count > 0;
            if (!StaysOnServer(address, next) && (holdsSecrets || (next.Scheme != address.Scheme && next.Scheme != Uri.UriSchemeHttps)))
                return response;
            response.Dispose();
            address = next;
            if (verb == HttpMethod.Post && status < 307)
                (verb, content) = (HttpMethod.Get, null);
        }
    }

    static bool StaysOnServer(Uri from, Uri to)
    {
        // Many servers answer http only to send everybody on to https.
        if (from.Scheme == Uri.UriSchemeHttp && to.Scheme == Uri.UriSchemeHttps && from.IsDefaultPort && to.IsDefaultPort)
            return from.IdnHost.Equals(to.IdnHost, StringComparison.OrdinalIgnoreCase);
        return Uri.Compare(from, to, UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0;
    }
}
