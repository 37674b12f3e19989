/*
 * Builds the content from a sources folder and exits with 0, 1 when the build reports problems or
 * 2 on wrong arguments; its other mode renders portraits back into the sources folder.
 */
using Brindlemor.Content;
using Brindlemor.Content.Portraits;

// Tested before the general case, because "portraits FOLDER" also has two arguments and would be
// read as SOURCES and OUTPUT.
if (args is ["portraits", var folder, .. var names] && names.Length < 2)
{
    var content = new ContentSources(folder);
    var pictures = new ResourceRender(content).Find(names.FirstOrDefault(""));
    Parallel.ForEach(pictures, picture => File.WriteAllBytes(content.File(picture.File), picture.Take()));
    Console.WriteLine($"{pictures.Count} portraits");
    return 0;
}
if (args is not [var sources, var output])
{
    Console.Error.WriteLine("usage: Brindlemor.Content SOURCES OUTPUT\n       Brindlemor.Content portraits SOURCES [PART-OF-A-NAME]");
    return 2;
}

var problems = ContentBuild.Run(new ContentSources(sources), output);
foreach (var problem in problems) Console.Error.WriteLine(problem);
return problems.Count == 0 ? 0 : 1;
