namespace Vantor.Game;

/// <summary>Makes its entity count as a source of items for which it has no recipe.</summary>
public class CCProducerLabel : CustomComponent<CCProducerLabel>
{
    [Stored] ItemData[] products = [];

    public ItemData[] Products => products;
}
