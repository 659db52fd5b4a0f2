namespace Cloverfold.Server;

/// <summary>A group of paths that the server answers. The server finds every such class of its assembly by itself.</summary>
interface IEndpoints
{
    void Map(IEndpointRouteBuilder routes, StandInServer server);
}
