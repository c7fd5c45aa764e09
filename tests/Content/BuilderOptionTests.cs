using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class BuilderOptionTests
{
    [Theory]
    [InlineData(0, "sheets", "--help")]
    [InlineData(1, "sheets", "--all")]
    [InlineData(1, "listen", "sounds", "-v")]
    [InlineData(1, "build", "--timng")]
    public void An_option_is_no_name_of_a_folder(int code, params string[] arguments)
    {
        Assert.Equal(code, typeof(Builder).Assembly.EntryPoint!.Invoke(null, [arguments]));
        Assert.False(Directory.Exists(arguments[1]));
    }
}
