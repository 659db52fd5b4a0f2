using System.Net;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Cloverfold.Server;

/// <summary>
/// Speaks the protocols of the game's servers, for tests and for trying things. It listens on the loopback address only, because
/// whoever knows a player's number can fetch that player's copies. It runs from its construction until it is disposed.
/// </summary>
public sealed class StandInServer : IDisposable
{
    readonly WebApplication application;

    /// <param name="port">0 takes any free port.</param>
    /// <param name="dataFolder">Where players, friendships and saved copies are kept; null keeps them in memory.</param>
    public StandInServer(int port = 0, string? dataFolder = null)
    {
        PostOffice = new PostOffice(dataFolder);
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(IPAddress.Loopback, port));
        builder.Services.AddRoutingCore();
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromMilliseconds(100));
        application = builder.Build();
        application.Use(BeforeRouting);
        application.UseRouting();
        foreach (var type in typeof(StandInServer).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IEndpoints))))
            ((IEndpoints)Activator.CreateInstance(type)!).Map(application, this);
        // On another thread, because a test calls this from the game's main thread, whose tasks continue only inside a frame.
        Task.Run(() => application.StartAsync()).GetAwaiter().GetResult();
        Address = application.Urls.First() + "/";
    }

    /// <summary>Raised on a server thread with the kind and the content of what a game has sent. It never carries a secret.</summary>
    public event Action<string, string>? Received;

    /// <summary>The root address, which ends in a slash.</summary>
    public string Address { get; }

    /// <summary>The password of the shared account.</summary>
    public string LoginPassword { get; set; } = "";

    /// <summary>The salt with which forms are signed.</summary>
    public string FormSalt { get; set; } = "";

    /// <summary>The mask of log sources that games are asked to upload; null asks for no logs at all.</summary>
    public int? LogSources { get; set; }

    public string AdTable { get; set; } = "";

    /// <summary>The game's content, from which portraits and promotions are made. Without it the server offers none.</summary>
    public string? ContentFolder { get; set; }

    /// <summary>Returns the day for which the friends send a gift. Tests keep it from changing at midnight.</summary>
    public Func<DateOnly> Today { get; set; } = static () => DateOnly.FromDateTime(DateTime.Now);

    internal PostOffice PostOffice { get; }

    /// <summary>The bearer token that a login gets. It is new for each run.</summary>
    public string Token { get; } = RandomNumberGenerator.GetHexString(32);

    /// <summary>Sees every request first, and returns true when it has answered it. Tests use it to make the server misbehave.</summary>
    public Func<HttpContext, Task<bool>>? Intercept { get; set; }

    public void WaitForShutdown() => application.WaitForShutdown();

    public void Dispose() => Task.Run(async () =>
    {
        await application.StopAsync();
        await application.DisposeAsync();
    }).GetAwaiter().GetResult();

    /// <summary>The group of the profile server's paths that need a login.</summary>
    internal RouteGroupBuilder SecureApi(IEndpointRouteBuilder routes) =>
        routes.MapGroup("/api").AddEndpointFilter(async (call, next) =>
            call.HttpContext.Request.Headers.Authorization == "Bearer " + Token ? await next(call) : Results.Unauthorized());

    internal void Report(string kind, string text) => Received?.Invoke(kind, text);

    async Task BeforeRouting(HttpContext context, RequestDelegate next)
    {
        // The form client writes two slashes after "api".
        context.Request.Path = context.Request.Path.Value?.Replace("//", "/");
        if (Intercept is not { } intercept || !await intercept(context))
            await next(context);
    }
}
