using System.Reflection;
using PracticeWorld;

namespace Client.Tests.World;

public class ObjectIdTests
{
    [Fact]
    public void No_two_features_use_the_same_object_ids()
    {
        IdRange[] ranges = [.. typeof(ObjectIds).GetFields(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public)
            .Select(static field => field.GetValue(null)).OfType<IdRange>().OrderBy(static range => range.First)];
        Assert.NotEmpty(ranges);
        Assert.All(ranges.Zip(ranges.Skip(1)), static pair => Assert.True(pair.First.First + pair.First.Count <= pair.Second.First, $"{pair}"));
    }
}
