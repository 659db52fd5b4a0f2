/*
 * Runs WebCall against listeners on the loopback address and checks results, headers, time-outs
 * and redirects. The HTTP servers answer from background tasks with what they received, so a test
 * reads its own request back from the response text. Listen gives each HttpListener its own port,
 * which makes two of them different servers for the redirect rule. Failed calls are expected to
 * end with values in Result and Status, not with exceptions.
 */
using System.Net;
using System.Net.Sockets;

namespace Cloverfold.Tests;

public class WebCallTests
{
    [PlayTest]
    public async Task Answers_come_on_the_main_thread_with_status_and_text()
    {
        using var server = new HttpListener();
        var address = Listen(server);
        // Noted before the first await. The same id after Send shows that the test continued on
        // the thread it started on.
        var main = Environment.CurrentManagedThreadId;
        _ = Task.Run(async () =>
        {
            // Serves two requests, the form and then the missing page. A third would get no
            // answer.
            for (var i = 0; i < 2; i++)
            {
                var call = await server.GetContextAsync();
                using var body = new System.IO.StreamReader(call.Request.InputStream);
                var answer = $"{call.Request.HttpMethod} {call.Request.Headers["Authorization"]} {call.Request.ContentType} {await body.ReadToEndAsync()}";
                call.Response.StatusCode = call.Request.Url!.AbsolutePath == "/missing" ? 404 : 200;
                await call.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(answer));
                call.Response.Close();
            }
        });

        var post = WebCall.PostForm(address, [new("name", "Ä b")]);
        post.Headers["Authorization"] = "Bearer key";
        await post.Send();
        Assert.Equal(main, Environment.CurrentManagedThreadId);
        Assert.Equal((WebResult.Success, 200), (post.Result, post.Status));
        // Ä is the two bytes C3 84 in UTF-8 and a form writes a space as a plus sign, so "Ä b"
        // arrives as %C3%84+b.
        Assert.Equal("POST Bearer key application/x-www-form-urlencoded name=%C3%84+b", post.Text);

        var missing = await WebCall.Get(address + "missing").Send();
        Assert.Equal((WebResult.Protocol, 404), (missing.Result, missing.Status));
    }

    [PlayTest]
    public async Task A_silent_server_gives_status_0_after_the_time_out_while_frames_go_on()
    {
        // This server accepts the connection and never responds.
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var call = WebCall.Get($"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/");
        call.Timeout = 0.3f;
        var before = FrameTime.Count;
        await call.Send();
        Assert.Equal((WebResult.Connection, 0), (call.Result, call.Status));
        // More than ten frames must pass during the 0.3 seconds of waiting, so a Send that blocked
        // the main thread would fail here.
        Assert.True(FrameTime.Count > before + 10);
    }

    /// <summary>
    /// The first case relies on nothing listening on port 1, so the connection is refused. The
    /// second has no address to connect to, which counts as a fault of the data.
    /// </summary>
    [PlayTest]
    [InlineData("http://127.0.0.1:1/", WebResult.Connection)]
    [InlineData("no address", WebResult.DataProcessing)]
    public async Task A_call_that_cannot_be_made_ends_without_an_exception(string address, WebResult result) =>
        Assert.Equal(result, (await WebCall.Get(address).Send()).Result);

    [PlayTest]
    public async Task A_request_that_may_hold_secrets_follows_redirects_only_within_its_server()
    {
        using var server = new HttpListener();
        using var stranger = new HttpListener();
        var (address, elsewhere) = (Listen(server), Listen(stranger));
        // Both servers follow the same rules: "/" answers with 200, "/near" redirects to "/" on
        // the same server and other paths redirect to the stranger. The port at the start of the
        // answer tells which server gave it.
        foreach (var listener in new[] { server, stranger })
            _ = Task.Run(async () =>
            {
                while (await listener.GetContextAsync() is var call)
                {
                    using var body = new System.IO.StreamReader(call.Request.InputStream);
                    var answer = $"{call.Request.Url!.Port} {await body.ReadToEndAsync()}";
                    // Status 307 keeps the method and the body, so the form must arrive again at
                    // the new address, as code=7 shows.
                    if (call.Request.Url.AbsolutePath != "/")
                        (call.Response.StatusCode, call.Response.RedirectLocation) = (307, call.Request.Url.AbsolutePath == "/near" ? "/" : elsewhere);
                    await call.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(answer));
                    call.Response.Close();
                }
            });
        var near = await WebCall.PostForm(address + "near", [new("code", "7")]).Send();
        Assert.Equal((200, $"{new Uri(address).Port} code=7"), (near.Status, near.Text));
        var picture = await WebCall.Get(address + "away").Send();
        // The space at the end stays because a GET has no body to follow the port.
        Assert.Equal((200, $"{new Uri(elsewhere).Port} "), (picture.Status, picture.Text));

        var withKey = WebCall.Get(address + "away");
        withKey.Headers["Authorization"] = "Bearer key";
        // Either a form body or an Authorization header is enough to stop at the other server. The
        // caller then gets the 307 itself as a Protocol result.
        foreach (var call in new[] { WebCall.PostForm(address + "away", [new("code", "7")]), withKey })
            Assert.Equal((WebResult.Protocol, 307), ((await call.Send()).Result, call.Status));
    }

    /// <summary>
    /// The host is compared without regard to case, and the step from port 80 to 443 is allowed.
    /// Going back to http, or to or from another port, is not. The last two addresses merely begin
    /// with the server's name: in the final one the part before the @ is a user name, and the host
    /// is thief.example.
    /// </summary>
    [Theory]
    [InlineData("http://post.example/a", "https://POST.example/b", true)]
    [InlineData("https://post.example/", "http://post.example/", false)]
    [InlineData("http://post.example:8080/", "https://post.example/", false)]
    [InlineData("http://post.example/", "https://post.example:8443/", false)]
    [InlineData("http://post.example/", "https://post.example.thief.example/", false)]
    [InlineData("http://post.example/", "https://post.example@thief.example/", false)]
    public void Secrets_may_move_to_the_encrypted_port_of_their_server(string from, string to, bool isAllowed) =>
        Assert.Equal(isAllowed, WebCall.StaysOnServer(from, to));

    static string Listen(HttpListener server)
    {
        // The listener cannot pick a free port itself.
        var finder = new TcpListener(IPAddress.Loopback, 0);
        // Port 0 lets the system choose a free port. The finder must stop before the server
        // starts, or the port would still be taken. The slash at the end is required by
        // HttpListener and lets tests append a path directly.
        finder.Start();
        var address = $"http://127.0.0.1:{((IPEndPoint)finder.LocalEndpoint).Port}/";
        finder.Stop();
        server.Prefixes.Add(address);
        server.Start();
        return address;
    }
}
