namespace Cloverfold.Sounds;

/// <summary>Two channels of one length.</summary>
sealed record Sound(double[] Left, double[] Right)
{
    public Sound(int length) : this(new double[length], new double[length]) { }
    public int Length => Left.Length;
    public double Peak => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));
    public void Each(Func<double, double> change)
    {
        for (int i = 0; i < Length; i++)
            (Left[i], Right[i]) = (change(Left[i]), change(Right[i]));
    }
}
