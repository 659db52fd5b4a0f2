namespace Vantor.SDK;

/// <summary>Orders video sources by price; a missing source comes first.</summary>
public class AdComparer : IComparer<VideoAdsWrapper>
{
    public int Compare(VideoAdsWrapper x, VideoAdsWrapper y) => x == y ? 0 : x == null ? -1 : y == null ? 1 : x.price.CompareTo(y.price);
}
