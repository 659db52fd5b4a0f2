/*
 * Registers each filter in list order, which breaks ties between filters of equal priority if both
 * name a handler class or neither does.
 */
namespace Vantor.SDK;

/// <summary>The filters of requests that designers have made.</summary>
[Settings]
public class RequestHandlerFilters : PartialSettings<RequestHandlerFilters, RequestHandlerFilters.List>
{
    public class List : IRegistrable
    {
        public List<RequestHandlerFilter> Filters = [];

        public void Register() => Filters.ForEach(filter => filter.Register());
        public void Unregister() => Filters.ForEach(filter => filter.Unregister());
    }
}
